#pragma once

#include <SDL.h>

#include <functional>
#include <vector>

// What a frame hands to the display, to be drawn again with nothing around it: the same quads in the same
// batches.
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
    SDL_Rect clip;  // empty: all of the screen
    std::vector<SDL_Vertex> vertices;
    std::vector<int> indices;
  };

 private:
  std::vector<Batch> batches_;
};
