/*
 * Lets a product id be typed or picked from the scrolling list and passes it to the payment
 * service. The field `productId` is the shared state: the list writes it, the "Pay" button and the
 * texts read it.
 */
#include "developer/TestPay.h"

#include "accounts/DIDAZIziz.h"
#include "config/ConfigManager.h"
#include "config/data/player.h"
#include "platform/base/Reflection.h"

REFLECT(TestPay, TestPanel)

void TestPay::Fill()
{
  // Looks the id up at each call, so name, type and price follow the typing. An id that isn't in
  // the table gives an empty name, type 0 and price 0.
  const auto product = [this] {
    return ConfigManager::Find(&Vd_game_payConfig::productId, productId ? productId->text() : "");
  };
  if (!DIDAZIziz::Instance()->IsInit()) {
    Say(600, [] { return "not test pay, SDK not init"; });
    return CloseButton("Close Pay Test");
  }
  Say(140, [] { return "product id:"; });
  productId = Field(300, "");
  Button(120, "Pay", [this] { DIDAZIziz::Instance()->Pay_Buy(productId->text()); });
  Row();
  Say(600, [product] { return "name:" + (product() ? product()->name : ""); });
  Row();
  Say(300, [product] { return "type:" + std::to_string(product() ? product()->type : 0); });
  Say(300, [product] { return "price:" + Value(product() ? product()->price : 0.0).ToText(); });
  ScrollArea(150, [this] {
    for (const Vd_game_payConfig& row : ConfigManager::FindTable<Vd_game_payConfig>()) {
      Row();
      // The handler keeps its own copy of the id and doesn't depend on the row of the table.
      Button(600, row.name + " | " + row.productId, [this, id = row.productId] { productId->SetText(id); });
    }
  });
  CloseButton("Close Pay Test");
}
