#pragma once

#include "engine/UIBasePanel.h"
#include "production/MineConsumeItem.h"

class MineCtrller;

// The tools of the mine, to be dragged onto it. It opens with the mine on the map.
class MinePanel : public UIBasePanel {
  REFLECTED
 public:
  Ref<Object> ItemView, TipinfoView;
  Ref<Label> TipInfoText;
  std::vector<Ref<MineConsumeItem>> ConsumeItems;

  void OnOpen(const Args& param) override;

 private:
  void PutBesideMine();
  void InitItems();
  void RefreshItemView();
  void ShowTipInfo(int index, Vec3 pos);  // from which level on a tool can be used
  void HideTipInfo();
  void OnCunsumeItem(int index);
  void OnCunsumeItemCb(const Args& args);
  void RefreshMineCallBack(const Args& args);
  static void ConsumeItem(int itemId);
  static void PlayFx(const std::string& asset, Vec3 position, float duration, float delay);

  Ref<MineCtrller> ctrller;
};
