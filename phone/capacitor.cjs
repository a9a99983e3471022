// Its own start script requires a newer Node.js than the game does. What is used here also runs on the older one.
require("@capacitor/cli").run();
