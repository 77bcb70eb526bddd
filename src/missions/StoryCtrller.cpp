#include "missions/StoryCtrller.h"

#include "engine/UIModule.h"
#include "engine/WindowName.h"
#include "map/Focus.h"
#include "map/ThingKinds.h"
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
