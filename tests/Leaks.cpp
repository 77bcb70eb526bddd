// Settings for the leak checker of the sanitizer build. Graphics drivers keep some memory until the end. The
// checker can only recognise it as theirs while they are loaded, but they are unloaded before it looks.
#ifdef __SANITIZE_ADDRESS__

#include <gtest/gtest.h>

#include "engine/loaders/KAbstractResourceLoader.h"

namespace {

// Tests start loads that are never finished. This ends them.
struct Loads : testing::Environment {
  void TearDown() override { KelEngine::KAbstractResourceLoader::ForceDisposeAll(); }
};
const testing::Environment* const loads = testing::AddGlobalTestEnvironment(new Loads);

}  // namespace

extern "C" int dlclose(void*)
{
  return 0;
}

// Without this option the checker may crash: it takes some blocks of thread-local memory for blocks with a
// header. Whether that happens can depend on the length of a path.
extern "C" const char* __asan_default_options()
{
  return "intercept_tls_get_addr=0";
}

extern "C" const char* __lsan_default_suppressions()
{
  return "leak:libSDL2\nleak:libEGL\nleak:libGL\nleak:_dri.so\nleak:libdbus\nleak:libX11\nleak:libxcb\n";
}

#endif
