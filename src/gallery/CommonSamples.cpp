/*
 * Registers samples for the dialog that asks for a count, for the guide and for a plain message,
 * each with arguments that a lambda builds when it is called.
 */
#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"
#include "guide/BeginnerGuidance.h"
#include "items/goods/ItemProxy.h"
#include "ui/dialogs/SelectItemCountUI.h"

namespace {

REGISTER Samples{
    {WindowName::SelectItemCountUI,
     [] {
       SelectItemCountUI::OpenParam param;
       param.title = "Give to Cloverdale";
       param.itemInfo = ItemProxy::Instance()->GetItemInfo(40010001);
       param.maxCount = 20;
       param.btnTxt = "Give";
       param.showBtnClose = true;
       return Args{std::make_shared<SelectItemCountUI::OpenParam>(param)};
     }},
    {WindowName::Guidance,
     [] {
       constexpr bool isRepeat = true;  // so that no lesson begins when it closes
       // Shows the first step of group 1, so this group must have at least one step.
       return Args{GuideType::Dialog, BeginnerGuidance::Instance()->FindStepsByGroup(1).front(), isRepeat};
     },
     "", 7},
    {WindowName::ConfirmPanel, [] { return Args{"Your letter is on its way to the town hall."}; }},
};

}  // namespace
