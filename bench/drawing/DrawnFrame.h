#pragma once

#include <SDL.h>

#include <functional>
#include <vector>

// Keeps what a frame gives to the display. It can then draw the same quads in the same batches again, without
// the game's other work.
//   const DrawnFrame frame(Scene::Step);
//   frame.DrawAgain();
class DrawnFrame {
 public:
  explicit DrawnFrame(const std::function<void()>& draw);
  void DrawAgain() const;
  size_t quads() const;
  size_t batches() const { return batches_.size(); }

  struct Batch {
    SDL_Texture* texture;
    SDL_BlendMode blend;
    SDL_Rect clip;  // empty for the whole screen
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
  };

 private:
  std::vector<Batch> batches_;
};
