package PACKAGE;

import android.content.Context;
import android.content.SharedPreferences;
import com.facebook.FacebookSdk;

final class SocialEvents {

    /** Android forgets listeners that nobody else keeps. */
    private static final SharedPreferences.OnSharedPreferenceChangeListener LISTENER = (stored, key) -> start(stored);

    /** Starts the network's code when the game has stored that the player agreed. */
    static void awaitConsent(Context context) {
        SharedPreferences stored = context.getSharedPreferences("CapacitorStorage", Context.MODE_PRIVATE);
        stored.registerOnSharedPreferenceChangeListener(LISTENER);
        start(stored);
    }

    private static void start(SharedPreferences stored) {
        if (!isStored(stored, "ANSWERED") || isStored(stored, "REFUSED")) return;
        stored.unregisterOnSharedPreferenceChangeListener(LISTENER);
        FacebookSdk.fullyInitialize();
    }

    private static boolean isStored(SharedPreferences stored, String flag) {
        return "true".equals(stored.getString(flag, null));
    }
}
