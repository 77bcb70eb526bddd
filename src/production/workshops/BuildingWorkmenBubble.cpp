/*
 * Fills one place in the row of finished products and turns a tap on it into a HarvestProduct
 * broadcast. The list first hands over the data, a product or the gap value, and UpdateAttribute
 * then brings the building, without which a tap does nothing. Nothing is taken from the workshop
 * here: the row changes when its owner hears that the harvest succeeded and sets new data.
 */
#include "production/workshops/BuildingWorkmenBubble.h"

#include "core/news/Messenger.h"
#include "engine/loaders/AssetUtility.h"
#include "platform/base/Reflection.h"
#include "production/making/BuildingWorkmenEvent.h"
#include "production/making/BuildingWorkmenProxy.h"
#include "production/workshops/BuildingWorkmenProductServerInfo.h"
#include "ui/drag/tk2dUIItemWrapper.h"
#include "ui/motion/EFX.h"

REFLECT(BuildingWorkmenBubble, DataWrapContentItem, sprite, count)

void BuildingWorkmenBubble::InitItem()
{
  tk2dUIItemWrapper::AddClick(object(), {this, &BuildingWorkmenBubble::OnClicked});
}

void BuildingWorkmenBubble::UpdateData(const Value& data, Object* go, int index, int realIndex)
{
  DataWrapContentItem::UpdateData(data, go, index, realIndex);
  const auto product = data.As<SlotProducePtr>();
  // A gap holds a bool instead of a product, so the pointer is null, the picture is hidden and the
  // rest is skipped.
  sprite->object()->parent()->SetActive(product != nullptr);
  if (!product) return;
  const bool isFromWorkshop =
      std::dynamic_pointer_cast<BuildingWorkmenProductServerInfo>(product->produceInfo()) != nullptr;
  count->object()->SetActive(isFromWorkshop);
  count->text = product->produces.size() >= 2 ? std::to_string(product->produces[0].count) : "";
  const int item = product->produceConfig->iconEntity.itemDefId;
  AssetUtility::GetGoodsSprite(item, {this, [this, product](const TexturePtr& texture) {
                                        // While the picture was loaded, this bubble may have got another
                                        // product.
                                        if (Data().As<SlotProducePtr>() == product)
                                          sprite->image = MapSprite::FromTexture(texture, Pivot::Center);
                                      }});
}

void BuildingWorkmenBubble::UpdateAttribute(const Args& param)
{
  myBuildingWorkmen = Arg<BuildingInfoPtr>(param, 0);
}

void BuildingWorkmenBubble::OnClicked()
{
  if (!myBuildingWorkmen) return;
  auto product = Data().As<SlotProducePtr>();
  // In a gap the product is looked up at the moment of the tap, so it is one that can be collected
  // now. If there is none, the tap ends without a broadcast.
  if (!product) {
    auto* const books = BuildingWorkmenProxy::Automatic();
    product = books->GetCanHarvestProduce(books->GetBuildingWorkmenInfo(myBuildingWorkmen->ground->gridId));
  }
  if (!product) return;
  // Place and row are read before the broadcast, because a listener may rearrange the row. The
  // effect hangs on the row, so it does not depend on this bubble staying visible.
  const Vec3 place = object()->localPosition;
  const Ref<Object> row = object()->parent();
  Messenger::Broadcast(BuildingWorkmenEvent::HarvestProduct,
                       {product, std::make_shared<Grid>(myBuildingWorkmen->startGrid)});
  EFX::Instance()->Attach(row, FX::EF_huodewupin, place);
}
