#include "engine/windows/WindowName.h"
#include "gallery/Samples.h"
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
    {WindowName::ConfirmPanel, [] { return Args{"Your letter is on its way to the town hall."}; }},
};

}  // namespace
