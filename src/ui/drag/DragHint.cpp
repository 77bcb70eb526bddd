/*
 * Shows a message beside an icon, or at a default place without one; Teach does so only for
 * beginners.
 */
#include "ui/drag/DragHint.h"

#include "engine/messages/Tell.h"
#include "items/town/UserDataManager.h"
#include "platform/scene/Object.h"
#include "platform/widgets/Ui.h"

void DragHint::Show(const std::string& textId, const Object* icon)
{
  constexpr float besideTip = 375;
  Vec2 place = Ui::FromReference({640, 430});
  if (icon) {
    const float x = Ui::camera()->WorldToScreen(icon->position()).x, way = besideTip / Ui::pixelSize();
    // With a distance of 400, an icon more than 100 to the right of the default place gets the
    // message on its left.
    const bool isFarRight = x > place.x + way / 4;
    place.x = isFarRight ? x - way : x + way;
  }
  Tell::MessageAt(place, textId);
}

void DragHint::Teach(const std::string& textId, const Object* icon)
{
  if (UserDataManager::Instance()->IsBeginner()) Show(textId, icon);
}
