/*
 * Shows the things of one suit as a scrolling grid with two arrow buttons. OnOpen has
 * CollectorProxy work out what can be claimed, then opens the tabs, whose callback OnTabItemClick
 * builds the cells, and last exchanges spare pieces. Scrolling, turning and the state of the
 * arrows all work from itemCount and the slider, so itemCount has to be set first. After a
 * CollectorEvent::UpdateItem the cells are redrawn in place, without scrolling.
 */
#include "collection/CollectorPanel.h"

#include <algorithm>

#include "collection/CollectorEvent.h"
#include "collection/CollectorItem.h"
#include "config/ConfigManager.h"
#include "core/news/Messenger.h"
#include "core/time/Defer.h"
#include "core/time/ServerTime.h"
#include "core/time/TownStay.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "items/goods/EntityBehaviourUtil.h"
#include "items/goods/EntityManager.h"
#include "items/town/UserDataManager.h"
#include "net/APINameConst.h"
#include "net/AppData.h"
#include "net/Request.h"
#include "platform/base/Json.h"
#include "platform/base/Reflection.h"
#include "platform/widgets/Panel.h"
#include "ui/parts/CellUtility.h"
#include "ui/tips/GameObjectExtends.h"

REFLECT(CollectorPanel, UIBasePanel, tabs, collectorSV, collectorGrid, collectorItemTemp, leftBtn, rightBtn,
        completeTxt, slider, OnLeftBtnClick, OnRightBtnClick, OnHelpBtnClick)

namespace {

// How many cells fit into the view and into one of its columns. The slider positions are worked
// out from these, so they have to match the layout of the grid.
constexpr int shown = 8, inAColumn = 2;

}  // namespace

void CollectorPanel::Awake()
{
  UIBasePanel::Awake();
  On(CollectorEvent::UpdateItem, &CollectorPanel::UpdateChooseItem);
  collectorSV->onDragFinished += {this, &CollectorPanel::UpdateLeftRightBtnState};
}

void CollectorPanel::OnCalcDepth(int baseDepth)
{
  UIBasePanel::OnCalcDepth(baseDepth);
  if (const auto view = collectorSV->panel()) view->depth = baseDepth + 3;
}

void CollectorPanel::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  // Has to come before the cells are built, as ScrollToReady looks for the collectorRedID that is
  // set here.
  CollectorProxy::Instance()->ProcessingData();
  tabs->Open(CollectorProxy::CollectionSuit, FirstSuit(args), {this, &CollectorPanel::OnTabItemClick});
  ConvertSparePieces();
  SoundFX::Instance()->PlayFx(Sound::UI_ClickRareCollection);
}

// The travel office passes any first argument. The build shop passes a thing as the second one.
int CollectorPanel::FirstSuit(const Args& args)
{
  constexpr int souvenirs = 16900003;
  if (!args.empty() && !args[0].isNone()) return souvenirs;
  const int thing = Arg<int>(args, 1);
  for (const Suit* suit : CollectorProxy::Suits(CollectorProxy::CollectionSuit)) {
    // The suits come sorted by level, so if several contain the thing, the lowest one is taken.
    if (std::ranges::count(suit->collections, thing) > 0) return suit->suitId;
  }
  return 0;
}

void CollectorPanel::onClose()
{
  UIBasePanel::onClose();
  tabs->Clear();
}

// Spare pieces

void CollectorPanel::ConvertSparePieces()
{
  // The pieces stay in the proxy until the exchange has succeeded. Without this check, opening the
  // window again in the meantime would send the same pieces twice.
  if (isConverting_) return;
  conversionCollectCoin = 0;
  Json pieces = Json::Object();
  for (const auto& [entityId, count] : CollectorProxy::Instance()->GetCoversionDebris()) {
    const int piece = EntityBehaviourUtil::ItemDefId(entityId);
    const auto* row = ConfigManager::Find(&Module_item_defConfig::itemDefId, piece);
    // For example, 3 pieces at 5 coins and 2 at 10 make 35. A piece without a row adds no coins
    // but is still sent.
    conversionCollectCoin += count * (row ? row->changeToCollectionCoin : 0);
    pieces[std::to_string(piece)] = count;
  }
  if (pieces.size() == 0) return;
  isConverting_ = true;
  const Args parameters{AppData::USER_ID, pieces.ToText(), ServerTime::Now()};
  const auto conversion = std::make_shared<Request>(APINameConst::CollectionConversion, parameters);
  // The flag has to be cleared after a failure too, or the check at the top would block every
  // later exchange.
  conversion->SetImmediate(true).Finally({this, [this] { isConverting_ = false; }});
  conversion->Do({TownStay::Now(), ServiceSuccess(this, &CollectorPanel::OnConversionSuccess)},
                 {this, &CollectorPanel::OnConversionFail});
}

void CollectorPanel::OnConversionSuccess(const Value&)
{
  // The coins below were summed up in the same pass that listed these pieces, and isConverting_
  // keeps both unchanged until the answer is here.
  CollectorProxy::Instance()->RemoveConversionDebris();
  EntityManager::Instance()->Do(EntityManager::GenerateEntity(
      conversionCollectCoin, EntityBehaviourType::Gain, EntityBehaviourModuleType::GameCurrency,
      static_cast<int>(ItemType::CollectionCoin)));
  Tell::Message("collect_hint_coinFull", {conversionCollectCoin});
}

void CollectorPanel::OnConversionFail(int, const std::string& msg)
{
  Tell::Message("conversion fail， {0}", {msg});
}

// Suits

void CollectorPanel::OnTabItemClick(const Suit& suit)
{
  // ShowProgress counts for the suit with this id, so it has to be set before that call.
  CollectorProxy::Instance()->CurrentCollectionSuitID = suit.suitId;
  itemCount = static_cast<int>(suit.collections.size());
  const auto cells = CellUtility::ResizeByTemplate(collectorGrid, collectorItemTemp, itemCount);
  for (size_t i = 0; i < cells.size(); i++)
    cells[i]->Get<CollectorItem>()->UpdateCollectorItemUI(suit.collections[i]);
  collectorSV->ResetPosition();
  // Sets the arrows for the starting position; ScrollToReady sets them again one frame later. That
  // callback holds the suit by reference, so the caller has to pass one that outlives the frame,
  // such as a row of the config.
  UpdateLeftRightBtnState();
  // A new view follows its slider only from the next frame on.
  Defer::Frames(1, {this, [this, &suit] { ScrollToReady(suit); }});
  ShowProgress();
}

// Scrolls to the first thing that can be claimed.
void CollectorPanel::ScrollToReady(const Suit& suit)
{
  // collectorRedID is a single thing for all suits together. A suit that doesn't contain it starts
  // at place 0.
  const auto ready = std::ranges::find(suit.collections, CollectorProxy::Instance()->collectorRedID);
  const auto place = ready == suit.collections.end() ? 0 : static_cast<int>(ready - suit.collections.begin());
  const int hidden = itemCount - shown;
  // The place is rounded down to the start of its column. With 20 things 12 are hidden, so the
  // thing at index 7 gives 6 / 12 = 0.5. If all things fit, the value is 0 and nothing is divided.
  slider->SetValue(hidden > 0 ? static_cast<float>(place / inAColumn * inAColumn) / hidden : 0);
  UpdateLeftRightBtnState();
}

void CollectorPanel::ShowProgress()
{
  completeTxt->SetText(std::to_string(CollectorProxy::Instance()->GetCurrentSuitProgress()) + "/" +
                       std::to_string(itemCount));
}

void CollectorPanel::UpdateChooseItem(const std::string&, const Args&)
{
  // The change may have made a thing ready or finished, so what can be claimed is worked out again
  // before the window is redrawn.
  CollectorProxy::Instance()->ProcessingData();
  for (const auto& cell : collectorGrid->object()->GetInChildren<CollectorItem>(false))
    cell->UpdateCollectorItemUI();
  tabs->ShowTips();
  ShowProgress();
}

void CollectorPanel::Turn(int direction)
{
  // The slider covers only the hidden cells: with 24 things 16 are hidden, so turning by 8 changes
  // it by 0.5.
  slider->SetValue(slider->value() + static_cast<float>(direction * shown) / (itemCount - shown));
  UpdateLeftRightBtnState();
}

void CollectorPanel::UpdateLeftRightBtnState()
{
  // A drag can stop just short of an end, so the outer 5 percent on either side already count as
  // the end.
  constexpr float edge = 0.05f;
  const bool hasMore = itemCount > shown;
  const auto show = [](const Ref<Object>& button, bool canTurn) {
    (canTurn ? GameObjectExtends::SetNormal : GameObjectExtends::SetGray)(button);
  };
  show(leftBtn, hasMore && slider->value() > edge);
  show(rightBtn, hasMore && slider->value() < 1 - edge);
}

void CollectorPanel::OnHelpBtnClick(Object* button)
{
  Tell::Help(button, "collect_txt_help");
}
