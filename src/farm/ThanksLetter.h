#pragma once

#include "farm/TreeProxy.h"
#include "platform/drawing/Atlas.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/MapText.h"

// Hangs on a tree that somebody has watered, with who it was. A tap thanks them.
class ThanksLetter : public Component {
  REFLECTED
 public:
  Ref<MapSprite> HeadIcon;
  Ref<MapText> StarTxt, NameTxt;  // level and name
  Ref<Object> Sign;               // all that is seen
  AtlasPtr heads;

  void SetInfo(const TreeInfoPtr& info);

 protected:
  void Awake() override;

 private:
  void Thank();

  TreeInfoPtr _info;
};
