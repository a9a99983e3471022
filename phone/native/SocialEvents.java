package PACKAGE;

import android.content.Context;
import android.content.SharedPreferences;
import com.facebook.FacebookSdk;

final class SocialEvents {

    /** Kept here, since Android holds listeners only weakly. */
    private static final SharedPreferences.OnSharedPreferenceChangeListener LISTENER = (stored, key) -> start(stored);

    /** Starts the SDK once the game has stored the player's consent. */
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
