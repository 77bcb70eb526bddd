/*
 * Runs the panel of tools that a player drags onto a withered tree. OnOpen takes the tree and a
 * callback, then shows the axe and the call for water in the player's own town, or the kettle in
 * another. A guest who can't use the kettle finds the panel closed again at once. Starting a drag
 * hides the tools, reaching the tree with one calls its handler, and a miss shows them again. The
 * current tree is shared by all panels of this type, and Update watches it, since it can change
 * while the panel is open.
 */
#include "farm/TreeUI.h"

#include <algorithm>

#include "config/ConfigManager.h"
#include "config/TextOf.h"
#include "config/data/constants.h"
#include "core/grid/MapMath.h"
#include "core/news/Session.h"
#include "engine/messages/Tell.h"
#include "engine/sounds/SoundFX.h"
#include "engine/tools/KEngineExtensions.h"
#include "farm/PlantUI.h"
#include "farm/TreeCare.h"
#include "farm/TreeCtrller.h"
#include "farm/TreeDragUIItem.h"
#include "items/goods/ID.h"
#include "items/goods/ItemProxy.h"
#include "items/town/FeatureProxy.h"
#include "items/town/UserDataManager.h"
#include "map/ground/Focus.h"
#include "map/ground/MapCtrller.h"
#include "platform/base/Reflection.h"
#include "platform/drawing/Screen.h"
#include "platform/input/Input.h"
#include "platform/sprites/MapSprite.h"
#include "platform/widgets/Sprite.h"
#include "platform/widgets/Ui.h"
#include "ui/dialogs/BuyMaterial.h"
#include "ui/parts/CellUtility.h"

REFLECT(TreeUI, UIBasePanel, Tools, Axe, Kettle, Seek, AxeCount, Advice)

using KelEngine::KEngineExtensions;

namespace {

// No tree counts as not withered. doRemove relies on this: it clears CurrTree, and showMine then
// hides the tools instead of reading the tree.
bool IsWithered(const TreeInfoPtr& tree)
{
  return tree && tree->GetStatus() == TreeInfo::TreeStatus::DieAway;
}

bool CanAskForWater(const TreeInfo& tree)
{
  // A tree with reviveCount 1 whose canRevive is already 1 gives false: one call is out, and a
  // second must not follow.
  return tree.tree->reviveCount > 0 && !tree.IsTreeReviveUserValid() && !tree.IsMarkAsRequestSent();
}

}  // namespace

void TreeUI::InitPanel()
{
  UIBasePanel::InitPanel();
  Axe->OnHoverTree = {this, &TreeUI::handleRemove};
  Seek->OnHoverTree = {this, &TreeUI::seekForHelp};
  Kettle->OnHoverTree = {this, &TreeUI::handleKettle};
  for (const auto& tool : {Axe, Seek, Kettle}) {
    tool->OnStart = {this, &TreeUI::hideAllManipulate};
    tool->OnMissed = {this, &TreeUI::TryAgain};
  }
}

void TreeUI::OnOpen(const Args& args)
{
  UIBasePanel::OnOpen(args);
  Input::multiTouch = true;
  constexpr size_t whole = 2;  // with fewer arguments the tree stays the same
  if (args.size() >= whole) {
    CurrTree = Arg<TreeInfoPtr>(args, 0);
    onSwitch = Arg<Delegate<void()>>(args, 1);
  }
  treeCtrller = Arg<Ref<ThingCtrller>>(args, 2);
  if (Session::Available()) {
    showMine();
  } else if (!OffersKettle()) {
    return TellHowItIs();
  }
  const float above = AboveTree();
  PlantUI::__AdjustPositionByTarget(treeCtrller, Tools->object(), {0, -above, 0}, -1);
  // Comes after the tools are placed, because it reckons from their position.
  PlaceAdvice(above);
  zoom_ = Focus::I ? Focus::I->zoomGoal() : 0;
}

// How far the tools are above the middle of the tree's cell, whatever the size of the tree on the screen.
float TreeUI::AboveTree() const
{
  const auto camera = MapMath::MapCamera();
  const float unit =
      camera ? (camera->WorldToScreen({0, 1, 0}) - camera->WorldToScreen({})).y * Ui::pixelSize() : 0;
  // With 60 screen units to one map unit, a tree of height 2 gives 2 * 60 + 70 = 190. At 150 units
  // it would be 370, so the limit of 300 holds. Without a camera only the 70 remain.
  constexpr float free = 70, highest = 300;
  return std::min(GetOffset(CurrTree) * unit + free, highest);
}

float TreeUI::GetOffset(const TreeInfoPtr& tree)
{
  constexpr float usual = 2;
  const auto thing = tree ? TreeCtrller::At(tree->startGrid) : Ref<TreeCtrller>();
  if (!thing) return usual;
  float height = 0;
  // The tallest sprite decides, not the sum: heights of 1.5 and 2.5 give 2.5.
  for (const auto& sprite : thing->object()->GetInChildren<MapSprite>(false)) {
    const Bounds bounds = sprite->bounds();
    if (!bounds.empty()) height = std::max(height, bounds.max.y - bounds.min.y);
  }
  return height > 0 ? height : usual;
}

// The advice is below the tree. If the buttons of the main screen are there, it is above the tools.
void TreeUI::PlaceAdvice(float toolsAboveTree)
{
  constexpr float belowTree = 50, aboveTools = 105, buttons = 170, margin = 10;
  const float height = Screen::uiHeight();
  const float width = height * static_cast<float>(Screen::width) / static_cast<float>(Screen::height);
  const float side = (width - static_cast<float>(Advice->Get<Sprite>()->width)) / 2 - margin;
  const Vec3 tools = Tools->object()->localPosition;
  Vec3& place = Advice->localPosition;
  place = tools - Vec3(0, toolsAboveTree + belowTree, 0);
  // The middle of the screen is 0. At a height of 640 the buttons reach up to 170 - 320 = -150.
  // With the tools at 0 and 190 above the tree, the advice would be at -240, so it moves to 105.
  if (place.y < buttons - height / 2) place.y = tools.y + aboveTools;
  place.x = std::clamp(place.x, -side, side);
}

void TreeUI::Update()
{
  if (!CurrTree) return;
  if (!IsWithered(CurrTree)) return Close();
  const bool isShown = Session::Available() && Tools->object()->activeSelf();
  // Redraws only when the button for water no longer fits the tree, because showMine also calls
  // onSwitch. During a drag the tools are hidden and isShown is false; otherwise a change of the
  // tree would bring them back too early.
  if (isShown && Seek->object()->activeSelf() != CanAskForWater(*CurrTree)) showMine();
  if (!treeCtrller || !PlantUI::HasZoomed(zoom_)) return;
  const float above = AboveTree();
  PlantUI::PutBeside(*treeCtrller, *Tools->object(), {0, -above, 0});
  PlaceAdvice(above);
}

// Shows the tools again after one was released beside the tree.
void TreeUI::TryAgain()
{
  if (!object()->activeInScene()) return;
  if (Session::Available()) {
    showMine();
  } else if (!OffersKettle()) {
    return Close();
  }
  Tell::Message("tree_hint_drag");
}

void TreeUI::onClose()
{
  // Ends the wait, so that the kettle can be used at the next opening even if no answer has come.
  isWaitingForResponse = false;
  onSwitch();
  UIBasePanel::onClose();
}

void TreeUI::Show(bool axe, bool seek, bool kettle)
{
  Axe->object()->SetActive(axe);
  Seek->object()->SetActive(seek);
  Kettle->object()->SetActive(kettle);
  for (const auto& tool : {Axe, Seek, Kettle}) tool->target = CurrTree;
  Tools->object()->SetActive(true);
  Tools->Reposition();
}

void TreeUI::hideAllManipulate()
{
  Tools->object()->SetActive(false);
  Advice->SetActive(false);
}

void TreeUI::showMine()
{
  const bool isWithered = IsWithered(CurrTree);
  const bool canAsk = isWithered && CanAskForWater(*CurrTree);
  Show(isWithered, canAsk, false);
  Advice->SetActive(isWithered);
  if (isWithered) {
    // The order matters: a tree that can't be asked for and has no open call, for example with
    // reviveCount 0, gets the last text.
    Advice->GetInChildren<Label>()[0]->SetText(TextOf(canAsk                            ? "tree_txt_ask"
                                                      : CurrTree->IsMarkAsRequestSent() ? "tree_txt_asked"
                                                                                        : "tree_txt_old"));
    updateAxeIconAndNum(Axe->object());
  }
  onSwitch();
}

// Shows how many axes the player has.
void TreeUI::updateAxeIconAndNum(const Ref<Object>& axe)
{
  const EntityData cost(CurrTree->config->removeItemId, CurrTree->config->removeItemQuantity);
  AxeCount->SetText(std::to_string(cost.currCount()));
  CellUtility::SetPicture(axe, "Picture", ID::IIcon(cost.itemDefId));
}

// A guest can't do anything here. Without a tool the window would be open but invisible, so it tells how the
// tree is and closes.
void TreeUI::TellHowItIs()
{
  const bool isWithered = IsWithered(CurrTree);
  const bool isAskedFor = isWithered && CurrTree->IsMarkAsRequestSent();
  // If the tree waits for water, showOthers has just told that the feature is locked, so no second
  // message follows.
  if (CurrTree && !isAskedFor) Tell::Message(isWithered ? "tree_hint_notAsked" : "tree_hint_well");
  Close();
}

bool TreeUI::OffersKettle()
{
  // Redraws the panel and calls onSwitch, then reads the result from the button, so that the
  // condition stands only in showOthers.
  showOthers();
  return Kettle->object()->activeSelf();
}

void TreeUI::showOthers()
{
  const bool isThirsty = IsWithered(CurrTree) && CurrTree->IsMarkAsRequestSent();
  const bool isOpen = FeatureProxy::Instance()->IsAvailable(FeatureCategory::SYS_ID_17000005);
  Show(false, false, isThirsty && isOpen);
  Advice->SetActive(false);
  if (isThirsty && !isOpen) Tell::Message("Not Available, Feature Locked!");
  onSwitch();
}

// Asks first if the tree could still bear fruit.
void TreeUI::handleRemove(const TreeInfoPtr& tree)
{
  if (!CanAskForWater(*tree) && !tree->IsMarkAsRequestSent()) return Fell(tree);
  Tell::AskToLose("tree_ask_fell", "tree_button_fell", "tree_button_keep",
                  {this, [this, tree] { Fell(tree); }}, {this, &TreeUI::showMine});
}

void TreeUI::Fell(const TreeInfoPtr& tree)
{
  if (!IsWithered(tree)) return Tell::Message("tree_hint_well");  // it was watered during the question
  const EntityData cost(tree->config->removeItemId, tree->config->removeItemQuantity);
  // Only the missing axes are bought: with a cost of 3 and 1 in stock, the window asks for 2.
  if (cost.currCount() >= cost.count) return doRemove(tree, cost);
  BuyMaterial()
      .SetCallBacks({this, [=, this](const Args&) { doRemove(tree, cost); }}, {})
      .OpenBuyMaterialWindow({cost.itemDefId, cost.count - cost.currCount()}, 0);
}

void TreeUI::doRemove(const TreeInfoPtr& tree, const EntityData& cost)
{
  if (tree->IsWaitingReqForClearDrop) return;
  // Cleared before showMine, which then hides all tools and the advice. Update also leaves the
  // panel alone without a tree.
  CurrTree = nullptr;
  showMine();
  TreeCare::Fell(tree, cost);
}

void TreeUI::RemoveTree(const TreeInfoPtr& tree)
{
  // The player may be in another town by now.
  TreeProxy::Instance()->Remove(tree->startGrid);
  if (Session::Available())
    MapCtrller::I->DestroyAndRemoveThing(ThingType::Trees, tree->startGrid, PutItemLayer::Building);
}

void TreeUI::handleHarvest(const TreeInfoPtr& tree)
{
  const bool isRipe = tree && tree->GetStatus() == TreeInfo::TreeStatus::Mature;
  if (isRipe && TreeCare::Pick(tree)) showMine();
}

void TreeUI::seekForHelp(const TreeInfoPtr& tree)
{
  TreeCare::AskForWater(tree);
  showMine();
}

void TreeUI::handleKettle(const TreeInfoPtr& tree)
{
  if (!tree->IsMarkAsRequestSent()) return;
  if (isWaitingForResponse) return Tell::Message("now waiting for server's result");
  const auto* constants = ConfigManager::Find<Vd_gameConfig>();
  // Without constants the limit is 0 and nobody can help. With a limit of 5, a count of 4 passes
  // and 5 is refused.
  const int limit = constants ? constants->helpTimeDailyLimit : 0;
  if (UserDataManager::Instance()->personalInfo.AssistantInfo.Today() >= limit)
    return Tell::Message("Help count exceed!");
  // Set before the call, so that the callback clears it even if it runs at once. Until then a
  // second use of the kettle is refused.
  isWaitingForResponse = true;
  TreeCare::WaterOfFriend(tree, {this, [this] {
                                   isWaitingForResponse = false;
                                   if (!OffersKettle()) Close();
                                 }});
}
