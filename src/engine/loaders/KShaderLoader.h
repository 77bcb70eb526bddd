/*
 * Declares a loader that keeps only the shader itself, since the archive's loader is needed just
 * while the coroutine runs.
 */
#pragma once

#include "engine/loaders/KAbstractResourceLoader.h"
#include "platform/base/Routine.h"
#include "platform/drawing/Material.h"

namespace KelEngine {

// A shared shader: the first asset in its archive.
class KShaderLoader : public KAbstractResourceLoader {
 public:
  using ShaderLoaderDelegate = Delegate<void(bool isOk, const std::shared_ptr<Shader>& shader)>;

  static std::shared_ptr<KShaderLoader> Load(const std::string& path,
                                             const ShaderLoaderDelegate& callback = {});
  // Null until the load succeeds, and again after disposal.
  const std::shared_ptr<Shader>& ShaderAsset() const { return shader_; }
  std::string Desc() const override { return shader_ ? shader_->name : ""; }

 protected:
  void Init(LoaderMode mode) override;
  // Drops this loader's reference only; whoever copied the shared pointer still has the shader.
  void DoDispose() override { shader_ = nullptr; }

 private:
  static Routine CoLoadShader(std::shared_ptr<KShaderLoader> loader);

  std::shared_ptr<Shader> shader_;
};

}  // namespace KelEngine
