#pragma once

#include <SDL.h>
#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <vector>

#include "bench/Allocations.h"
#include "bench/Timing.h"
#include "platform/drawing/Texture.h"

constexpr int sheetSize = 512, spriteSize = 64;

inline TexturePtr Sheet()
{
  std::vector<std::uint8_t> pixels;
  for (int y = 0; y < sheetSize; y++) {
    for (int x = 0; x < sheetSize; x++) {
      const float distance = std::hypot(x % spriteSize - 31.5f, y % spriteSize - 31.5f);
      const auto alpha = static_cast<std::uint8_t>(std::clamp((32 - distance) * 40, 0.0f, 255.0f));
      pixels.insert(pixels.end(), {std::uint8_t(x / 2), std::uint8_t(y / 2), 120, alpha});
    }
  }
  return Texture::FromPixels(sheetSize, sheetSize, std::move(pixels));
}

// Draws quads of the sheet to the game's display, and does nothing else.
class BareProgram {
 public:
  // `places` are in the world, and `view` is the part of the world that is shown.
  BareProgram(const std::vector<Rect>& places, Rect view) : places_(places), view_(view)
  {
    const TexturePtr sheet = Sheet();
    renderer_ = SDL_GetRenderer(Display::window());
    texture_ =
        SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_RGBA32, SDL_TEXTUREACCESS_STATIC, sheetSize, sheetSize);
    SDL_UpdateTexture(texture_, nullptr, sheet->pixels().data(), sheetSize * 4);
    SDL_SetTextureBlendMode(texture_, SDL_BLENDMODE_BLEND);
    for (int i = 0; i < static_cast<int>(places.size()); i++) {
      for (const int corner : {0, 1, 2, 2, 3, 0}) indices_.push_back(i * 4 + corner);
    }
  }

  void Frame()
  {
    SDL_SetRenderDrawColor(renderer_, 143, 184, 107, 255);
    SDL_RenderClear(renderer_);
    vertices_.clear();
    const float scale = 720 / view_.height;
    for (size_t i = 0; i < places_.size(); i++) {
      const Rect& place = places_[i];
      const float u = float(i % 8) / 8, v = float(i / 8 % 8) / 8, size = 0.125f;
      const float left = (place.x - view_.x) * scale, right = left + place.width * scale;
      const float bottom = 720 - (place.y - view_.y) * scale, top = bottom - place.height * scale;
      vertices_.push_back({{left, bottom}, {255, 255, 255, 255}, {u, v + size}});
      vertices_.push_back({{left, top}, {255, 255, 255, 255}, {u, v}});
      vertices_.push_back({{right, top}, {255, 255, 255, 255}, {u + size, v}});
      vertices_.push_back({{right, bottom}, {255, 255, 255, 255}, {u + size, v + size}});
    }
    SDL_RenderGeometry(renderer_, texture_, vertices_.data(), static_cast<int>(vertices_.size()),
                       indices_.data(), static_cast<int>(indices_.size()));
    SDL_RenderPresent(renderer_);
  }

 private:
  const std::vector<Rect>& places_;
  Rect view_;
  SDL_Renderer* renderer_;
  SDL_Texture* texture_;
  std::vector<SDL_Vertex> vertices_;
  std::vector<int> indices_;
};

// Draws frames of the game and of the bare program in turns, so that a busy machine slows down both. The
// counter "times_bare" tells how much longer the game takes: 1.1 is a tenth more.
template <class Frame>
void CompareFrames(benchmark::State& state, BareProgram program, Frame frame)
{
  std::vector<double> own, bare;
  int allocated = 0;
  for (auto _ : state) {
    const int before = Allocations::count;
    const double time = Time(frame);
    allocated = Allocations::count - before;
    own.push_back(time);
    state.SetIterationTime(own.back());
    bare.push_back(Time([&] { program.Frame(); }));
  }
  state.counters["times_bare"] = Median(own) / Median(bare);
  state.counters["allocations"] = allocated;
}
