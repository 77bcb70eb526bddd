#pragma once

#include <memory>

#include "core/BaseCSEventHandler.h"
#include "core/GameMode.h"
#include "net/GameBubble.h"

// Asks the server for news again and again, from the entrance into the own town until the way back to the
// login, also while another town is visited.
class MailHandler : public BaseCSEventHandler {
 public:
  MailHandler();
  void UpdateBubble(int firecount, const Args& param);

 private:
  void BeginBubble();
  void CancelBubble();

  std::shared_ptr<GameBubble> updateBubbleReq;
};
