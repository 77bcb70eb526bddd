#pragma once

#include "engine/windows/UIBasePanel.h"
#include "items/goods/ConsumeMaterial.h"
#include "platform/widgets/GridLayout.h"
#include "platform/widgets/Label.h"

// Asks whether to use the last item of a kind: "This is your last rose". Closing the window means "no".
class ConsumeMaterialPanel : public UIBasePanel {
  REFLECTED
 public:
  struct Question {
    std::vector<int> itemIds;
    ConsumeMaterial::ConsumeCallBack successCall, failCall;
  };

  Ref<Label> m_LBText;
  Ref<GridLayout> m_GridItems;
  Ref<Object> m_GridItemsTemplate;

  void OnOpen(const Args& args) override;
  void onClose() override;

 private:
  void OnConfirm(Object* go);
  void OnCancel(Object* go);
  void Answer(bool isYes);

  std::shared_ptr<Question> question_;
};
