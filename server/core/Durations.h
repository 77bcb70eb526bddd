#pragma once

// In seconds.
inline constexpr int minute = 60, hour = 60 * minute, day = 24 * hour;
