/*
 * Holds the folder names as compile-time constants, so that code which uses the same folder shares
 * one spelling.
 */
#pragma once

namespace KelEngine {

// Names of the framework's folders.
struct KelEngineDef {
  // Like the others, a bare name without a separator; a path must add its own.
  static constexpr const char* SettingInfoBuildDir = "BundleSettingInfo";
  static constexpr const char* ResourcesBuildDir = "BundleResources";
  static constexpr const char* ResourcesEditDir = "BundleEditing";
  static constexpr const char* ResourcesBuildCacheDir = "_ResourcesCache_";
  static constexpr const char* ResourcesBuildInfosDir = "ResourcesBuildInfos";
  static constexpr const char* RedundaciesDir = "_Redundancies_";
};

}  // namespace KelEngine
