/*
 * Notes the geometry that a frame gives to SDL and can draw it again. The function below takes the
 * place of SDL's own, and copies each call while `noted` points to a list. The constructor sets
 * that pointer only while it draws, so `DrawAgain` adds nothing.
 */
#include "bench/drawing/DrawnFrame.h"

#include <dlfcn.h>

#include "platform/drawing/Display.h"

namespace {

std::vector<DrawnFrame::Batch>* noted = nullptr;

void Note(SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Vertex* vertices, int count,
          const int* indices, int indexCount)
{
  // Vertices and indices are copied, but the texture is only a pointer, so it must live as long as
  // the `DrawnFrame` is drawn.
  DrawnFrame::Batch batch{texture, {}, {}, {vertices, vertices + count}, {indices, indices + indexCount}};
  if (texture) {
    SDL_GetTextureBlendMode(texture, &batch.blend);
  } else {
    SDL_GetRenderDrawBlendMode(renderer, &batch.blend);
  }
  // Without clipping the width stays 0, which `DrawAgain` takes as the whole screen.
  if (SDL_RenderIsClipEnabled(renderer)) SDL_RenderGetClipRect(renderer, &batch.clip);
  noted->push_back(std::move(batch));
}

}  // namespace

// The program calls this instead of SDL's function of the same name. This one calls SDL's function itself.
int SDL_RenderGeometry(SDL_Renderer* renderer, SDL_Texture* texture, const SDL_Vertex* vertices, int count,
                       const int* indices, int indexCount)
{
  // `RTLD_NEXT` skips this definition and finds the next one of that name. The static keeps the
  // result for later calls.
  static const auto draw = reinterpret_cast<decltype(&SDL_RenderGeometry)>(dlsym(RTLD_NEXT, __func__));
  if (noted) Note(renderer, texture, vertices, count, indices, indexCount);
  return draw(renderer, texture, vertices, count, indices, indexCount);
}

DrawnFrame::DrawnFrame(const std::function<void()>& draw)
{
  noted = &batches_;
  draw();
  noted = nullptr;
}

void DrawnFrame::DrawAgain() const
{
  SDL_Renderer* renderer = SDL_GetRenderer(Display::window());
  SDL_RenderSetClipRect(renderer, nullptr);
  SDL_SetRenderDrawColor(renderer, 143, 184, 107, 255);
  SDL_RenderClear(renderer);
  for (const Batch& batch : batches_) {
    if (batch.texture) {
      SDL_SetTextureBlendMode(batch.texture, batch.blend);
    } else {
      SDL_SetRenderDrawBlendMode(renderer, batch.blend);
    }
    SDL_RenderSetClipRect(renderer, batch.clip.w > 0 ? &batch.clip : nullptr);
    SDL_RenderGeometry(renderer, batch.texture, batch.vertices.data(),
                       static_cast<int>(batch.vertices.size()), batch.indices.data(),
                       static_cast<int>(batch.indices.size()));
  }
  Display::Show();
}

size_t DrawnFrame::quads() const
{
  // Each quad has four vertices, so 400 vertices are 100 quads.
  size_t count = 0;
  for (const Batch& batch : batches_) count += batch.vertices.size() / 4;
  return count;
}
