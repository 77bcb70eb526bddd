#pragma once

#include <SDL.h>

#include <algorithm>
#include <chrono>
#include <vector>

#include "platform/drawing/Display.h"

// Returns the seconds until some work is done and everything is drawn.
template <class Work>
double Time(Work work)
{
  const auto start = std::chrono::steady_clock::now();
  work();
  // Reading a pixel waits until everything is drawn.
  Uint32 pixel;
  const SDL_Rect corner{0, 0, 1, 1};
  SDL_RenderReadPixels(SDL_GetRenderer(Display::window()), &corner, SDL_PIXELFORMAT_ARGB8888, &pixel, 4);
  return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// Unlike the mean, the median isn't changed by the few moments in which the machine did something else.
inline double Median(std::vector<double> times)
{
  const auto middle = times.begin() + static_cast<std::ptrdiff_t>(times.size() / 2);
  std::nth_element(times.begin(), middle, times.end());
  return *middle;
}

// The time that the work takes when nothing else keeps the machine busy. This is for times that can't be
// measured in turns.
inline double Undisturbed(std::vector<double> times)
{
  const auto tenth = times.begin() + static_cast<std::ptrdiff_t>(times.size() / 10);
  std::nth_element(times.begin(), tenth, times.end());
  return *tenth;
}
