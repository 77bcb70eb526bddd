#pragma once

namespace Kel {

// Something that has failed and can be tried again, for the dialogs about it.
class WebReconnection {
 public:
  virtual ~WebReconnection() = default;
  virtual void Reconnection() = 0;
};

}  // namespace Kel
