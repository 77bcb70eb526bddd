#pragma once

// Values that several files with samples use.
inline constexpr int tulip = 40010001, daisy = 40010002, sunflower = 40010003, lavender = 40010004,
                     rose = 40010006, lily = 40010007;
inline constexpr int hour = 3600, day = 86400;  // in seconds
