/*
 * Gathers constants that are fixed at compile time, so using one needs no set-up or order of
 * calls. Settings names come first, then the texts shown to the player.
 */
#pragma once

// Texts of the start-up, and names of settings that are kept between starts. The texts are English, and at
// the same time ids in the language tables.
struct NotiConst {
  static constexpr const char* VideoPath = "Prelude/Verdania.mp4";
  static constexpr const char* PlayedKey = "VerdaniaCG";
  static constexpr const char* InstalledKey = "VerdaniaInstalled";
  // Case matters here: MM is the month, mm the minute, and HH counts hours to 23.
  static constexpr const char* Formatter = "yyyy-MM-dd HH:mm:ss";
  static constexpr const char* UPDATE_DOWNLOAD = "UpdateDownload";
  static constexpr const char* UPDATE_TIMTOUT = "UpdateTimeout";

  static constexpr const char* VERSION_CHECK_ID = "Checking for latest resources, please wait...";
  // {0} and {1} are filled in after the lookup, so a translation must keep both.
  static constexpr const char* RESOURCE_UPDATE_ID = "Loading, please wait...{0}/{1}";
  // The blank before the comma belongs to the id; tidying it would miss the entry in the tables.
  static constexpr const char* LOAD_RESOURCE_ID = "Loading , please wait...";
  static constexpr const char* UPDATE_RES_FAIL_TIP = "Update failed!\n\nPlease try again!";
  static constexpr const char* DAMAGED_DATA_TIP =
      "The game's data can't be read.\n\nPlease start it again, or install it anew.";
  static constexpr const char* UPDATE_AGAIN = "Try again";
  static constexpr const char* UPDATE_LATER = "Later";
  static constexpr const char* APK_FORCE_UPDATE_TIP = "The latest app version is available!";
  // The compiler joins the two literals, so the blank ending the first one keeps the words apart.
  static constexpr const char* REACHABLE_VIA_CARRIER_TIP =
      "To ensure the best playing experience, please download the latest game resources (we recommend using "
      "Wi-Fi).";
  static constexpr const char* CONNECT_TIMEOUT_RETRY_TIP = "Connect timeout, please try again.";
  static constexpr const char* FORCE_RESTART_UPDATE_RES_TIP =
      "For an improved gaming experience, please restart the game to download the latest resources (Wi-Fi "
      "connection recommended).";
};
