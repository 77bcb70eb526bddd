#pragma once

#include "farm/TreeProxy.h"
#include "platform/drawing/Atlas.h"
#include "platform/sprites/MapSprite.h"
#include "platform/sprites/MapText.h"

// A sign on a tree that shows who has watered it. A tap thanks that player.
class ThanksLetter : public Component {
  REFLECTED
 public:
  Ref<MapSprite> HeadIcon;
  Ref<MapText> StarTxt, NameTxt;  // level and name
  Ref<Object> Sign;               // holds all visible parts
  AtlasPtr heads;

  void SetInfo(const TreeInfoPtr& info);

 protected:
  void Awake() override;

 private:
  void Thank();

  TreeInfoPtr _info;
};
