#include "engine/WindowName.h"
#include "gallery/Samples.h"
#include "items/ItemProxy.h"
#include "ui/SelectItemCountUI.h"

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
