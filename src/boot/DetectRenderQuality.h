#pragma once

#include <optional>
#include <string>

#include "boot/SGameRenderQuality.h"

// Finds out how fast the device can draw, by its graphics chip, memory and model, or by a settings table.
struct DetectRenderQuality {
  // The last result from the table.
  static inline SGameRenderQuality GameRenderQuality = SGameRenderQuality::High;

  static SGameRenderQuality check_Android();
  static SGameRenderQuality checkGPU_Android(const std::string& gpuName);
  static SGameRenderQuality checkDevice_Android(const std::string& model, SGameRenderQuality byChip);
  static SGameRenderQuality GetCurrentDeviceRenderQuality();
  static const std::string& getCPUName();                      // "" when it is unknown
  static bool TryGetInt(int& value, const std::string& text);  // sets 0 when the text isn't a number

 private:
  static SGameRenderQuality check_DeviceProfiles();
};
