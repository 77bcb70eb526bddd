#pragma once

#include "engine/windows/UIBasePanel.h"
#include "production/mine/MineConsumeItem.h"

class MineCtrller;

// The tools of the mine, which the player drags onto it. Its argument is the mine on the map.
class MinePanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> ItemView, TipinfoView;
  Ref<Label> TipInfoText;
  std::vector<Ref<MineConsumeItem>> ConsumeItems;

  void OnOpen(const Args& param) override;

 protected:
  void LateUpdate() override { PutBesideMine(); }  // the camera may still move

 private:
  void PutBesideMine();
  void InitItems();
  void RefreshItemView();
  void ShowTipInfo(int index, Vec3 pos);  // shows the level that is needed for a tool
  void HideTipInfo();
  void OnCunsumeItem(int index);
  void OnCunsumeItemCb(const Args& args);
  void RefreshMineCallBack(const Args& args);
  static void ConsumeItem(int itemId);
  static void PlayFx(const std::string& asset, Vec3 position, float duration, float delay);

  Ref<MineCtrller> ctrller;
};
