/*
 * Declares a view that shows the texts and the background of a notice and holds the loader of that
 * picture.
 */
#pragma once

#include "events/presents/ActivityBase.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ScrollView.h"
#include "platform/widgets/Sprite.h"

namespace KelEngine {
class KTextureLoader;
}

// The view for one piece of news.
class Notice : public ActivityBase {
  REFLECTED
 public:
  Ref<class ScrollView> ScrollView;
  Ref<GridLayout> UITable;
  Ref<Label> Title, Content;
  Ref<Sprite> BackGround;

  void UpdateData(const ActivityDataPtr& data) override;

 protected:
  // An empty name loads nothing, but releases the loader that is still held.
  void OnDestroy() override { ShowPicture(""); }

 private:
  void ShowPicture(const std::string& name);

  // An update with this same name returns early, so the picture isn't loaded twice.
  std::string shownPicture_;
  std::shared_ptr<KelEngine::KTextureLoader> picture_;
};
