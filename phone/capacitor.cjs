// Started by itself, the program refuses the Node.js that is enough for the game. What it does here runs on that too.
require("@capacitor/cli").run();
