#pragma once

#include "config/data/missions.h"
#include "events/party/PartyProxy.h"
#include "items/goods/EntityData.h"
#include "platform/widgets/EventListener.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"
#include "platform/widgets/ProgressBar.h"
#include "platform/widgets/Sprite.h"
#include "ui/parts/CustomButton.h"

// A task of the fair: its progress, its reward, and the button to take the reward.
class PartyGridItem : public Component {
  REFLECTED
 public:
  Ref<Sprite> itemSprite;
  Ref<Label> itemnum, Details, btnGetName, incomplete;
  Ref<ProgressBar> progress;
  std::vector<Ref<Sprite>> gemList;
  std::vector<Ref<Label>> gemNumList;
  Ref<EventListener> btnGet;
  Ref<Object> gou;  // the mark for a finished task
  Ref<GridLayout> uigrid;
  int taskid = 0;

  void Show(int task);

 protected:
  void Awake() override;

 private:
  void ShowProgress(const Vd_taskConfig& row);
  void ShowRewards(const Vd_taskConfig& row);
  void OnClick(Object* go);
  void FinishPartyTaskCallback(const std::shared_ptr<PartyProxy::Parties>& parties);
  void AddItem(const EntityList& itemEntityList);
};
