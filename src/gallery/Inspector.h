#pragma once

#include <string>
#include <vector>

#include "platform/drawing/SceneWalk.h"

class Label;

// Checks an open window like somebody who sees it on a phone for the first time. It finds texts that are too
// small, overlap or leave the screen, and buttons that are empty, can't be touched, or are gray without a
// reason.
//   for (const std::string& fault : Inspector::Inspect(*Scene::Find("UI Root/ShopPanel"))) …
class Inspector : public SceneWalk {
 public:
  static std::vector<std::string> Inspect(const Object& window);

 private:
  struct Part {
    const Object* object;
    Rect place;  // in the world
  };

  Inspector(const Object& window, const Camera& camera) : SceneWalk(camera), window_(window) {}
  void Visit(Object& object, const Spot& spot) override;
  bool IsInView(const Rect& place, const Spot& spot) const;
  void Read(const Object& object, const Label& label, const Spot& spot);
  void CompareWords();
  bool IsBlank(const Part& button) const;
  void Touch(const Part& button);
  void AskWhy(const Part& button);
  Vec2 PointOn(const Part& part) const;
  void Report(const Object& object, const std::string& fault);

  const Object& window_;
  std::vector<Part> words_, pictures_, buttons_, grayButtons_;
  std::vector<std::string> faults_;
};
