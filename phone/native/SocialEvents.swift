import FBSDKCoreKit
import UIKit

extension AppDelegate {
    /// Starts the SDK once the game has stored the player's consent.
    func awaitConsentToSocialEvents() {
        NotificationCenter.default.addObserver(
            self, selector: #selector(startSocialEvents), name: UserDefaults.didChangeNotification, object: nil)
        startSocialEvents()
    }

    @objc private func startSocialEvents() {
        func isStored(_ flag: String) -> Bool {
            UserDefaults.standard.string(forKey: "CapacitorStorage.\(flag)") == "true"
        }
        guard isStored("ANSWERED"), !isStored("REFUSED") else { return }
        NotificationCenter.default.removeObserver(self, name: UserDefaults.didChangeNotification, object: nil)
        DispatchQueue.main.async { FBSDKCoreKit.ApplicationDelegate.shared.initializeSDK() }
    }
}
