#pragma once

#include <string>
#include <vector>

#include "platform/drawing/SceneWalk.h"

class Label;

// Looks at an open window as somebody would who has never seen it, with a phone in his hand: are there words
// that are too small, lie over each other or reach beyond the screen, or buttons that say nothing, feel no
// finger or are gray without a reason?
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
