package PACKAGE;

import com.dabchy.plugins.facebookevents.FacebookEventsPlugin;
import com.getcapacitor.annotation.CapacitorPlugin;

/** Starts the network's code with the first event. By itself it would begin with the app, before the player has agreed. */
@CapacitorPlugin(name = "FacebookEvents")
public class SocialEvents extends FacebookEventsPlugin {

    @Override
    public void load() {}

    @Override
    protected void handleOnStart() {}
}
