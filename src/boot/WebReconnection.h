#pragma once

namespace Kel {

// Something that failed and can be taken up again, as the dialogs about it offer.
class WebReconnection {
 public:
  virtual ~WebReconnection() = default;
  virtual void Reconnection() = 0;
};

}  // namespace Kel
