#pragma once

#include <optional>
#include <string>

#include "boot/SGameRenderQuality.h"

// Rates the device by its graphics chip, memory and model, or by the rows of a settings table.
struct DetectRenderQuality {
  static inline SGameRenderQuality GameRenderQuality = SGameRenderQuality::High;  // by the table, last time

  static SGameRenderQuality check_Android();
  static SGameRenderQuality checkGPU_Android(const std::string& gpuName);
  static SGameRenderQuality checkDevice_Android(const std::string& model, SGameRenderQuality byChip);
  static SGameRenderQuality GetCurrentDeviceRenderQuality();
  static const std::string& getCPUName();                      // "" when it isn't known
  static bool TryGetInt(int& value, const std::string& text);  // 0 for what is no number

 private:
  static SGameRenderQuality check_DeviceProfiles();
};
