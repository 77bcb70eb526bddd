/*
 * Pairs gifts with cells by their index, to show them and to give them.
 */
#include "events/store/EventGifts.h"

#include "items/goods/EntityManager.h"
#include "ui/tips/GameObjectExtends.h"
#include "ui/tips/UITipHelper.h"

void EventGifts::Show(const Cells& cells, const EntityList& gifts)
{
  for (size_t i = 0; i < cells.size(); i++) {
    const bool isThere = i < gifts.size();
    // Cells beyond the last gift are hidden: with 3 cells and 2 gifts, the third disappears.
    cells[i]->SetActive(isThere);
    if (!isThere) continue;
    GameObjectExtends::RefreshItemIconUI(cells[i], gifts[i].itemDefId, gifts[i].count, -1, "", false, true);
    UITipHelper::Instance()->SetItemTip(cells[i], gifts[i].itemDefId);
  }
}

void EventGifts::Give(const Cells& cells, const EntityList& gifts)
{
  for (size_t i = 0; i < gifts.size(); i++) {
    EntityParam options = EntityParam().AddAnyWay();
    // The loop runs over the gifts, not the cells. With 3 cells and 4 gifts the fourth is given
    // too, just without a position on the screen.
    if (i < cells.size()) options.SpecifyPos(GameObjectExtends::GetScreenPosition(cells[i]));
    EntityManager::Instance()->Do(gifts[i], options);
  }
}
