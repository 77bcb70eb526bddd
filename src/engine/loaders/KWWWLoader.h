#pragma once

#include "engine/loaders/KAbstractResourceLoader.h"
#include "platform/base/Event.h"
#include "platform/device/WebRequest.h"

namespace KelEngine {

// The answer of a web address. Callers share it.
class KWWWLoader : public KAbstractResourceLoader {
 public:
  static Event<std::string> WWWFinishCallback;  // sent with the address after each success

  static std::shared_ptr<KWWWLoader> Load(
      const std::string& url, const Delegate<void(bool isOk, const std::shared_ptr<WebRequest>& www)>& = {});
  const std::shared_ptr<WebRequest>& Www() const { return www_; }
  int Size() const;                   // in bytes
  float LoadSpeed() const;            // in kilobytes a second
  std::string Desc() const override;  // "12K"

 protected:
  void Init(LoaderMode mode) override;
  void DoDispose() override;

 private:
  static Routine Run(std::shared_ptr<KWWWLoader> loader);

  std::shared_ptr<WebRequest> www_;
  double BeginLoadTime = 0, FinishLoadTime = 0;
};

}  // namespace KelEngine
