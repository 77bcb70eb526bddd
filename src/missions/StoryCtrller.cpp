/*
 * Ties the travel office's kind of building to its controller. A click first gets the usual
 * handling of a building, then opens the story window and moves the camera to the building.
 */
#include "missions/StoryCtrller.h"

#include "engine/windows/UIModule.h"
#include "engine/windows/WindowName.h"
#include "map/ground/Focus.h"
#include "map/things/ThingKinds.h"
#include "platform/base/Reflection.h"

REFLECT(StoryCtrller, ConstructionCtrller2)

static constexpr int travelOffice = 28930001;
REGISTER ThingKinds::Kind(travelOffice, {.controller = ThingKinds::Add<StoryCtrller>});

void StoryCtrller::_OnClicked(int state)
{
  ConstructionCtrller2::_OnClicked(state);
  KelEngine::UI::UIModule::Instance()->GetWindow(WindowName::StoryPanel)->Open({});
  Focus::I->MoveCameraContainsTransform(Focus::MoveMode::Sin, object(),
                                        static_cast<float>(m_NormalSourceSize));
}
