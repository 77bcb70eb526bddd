// What the leak checker of the sanitizer build needs to know. Graphics drivers keep a little memory to the
// end, and are unloaded before it looks: it can only tell whose memory that is while they stay.
#ifdef __SANITIZE_ADDRESS__

#include <gtest/gtest.h>

#include "engine/KAbstractResourceLoader.h"

namespace {

// Tests leave loads behind that nobody will finish.
struct Loads : testing::Environment {
  void TearDown() override { KelEngine::KAbstractResourceLoader::ForceDisposeAll(); }
};
const testing::Environment* const loads = testing::AddGlobalTestEnvironment(new Loads);

}  // namespace

extern "C" int dlclose(void*)
{
  return 0;
}

// Blocks of thread-local memory that begin 16 bytes behind a page are taken for ones with a header, and the
// checker dies of reading it. Whether one does depends on as little as the length of a path.
extern "C" const char* __asan_default_options()
{
  return "intercept_tls_get_addr=0";
}

extern "C" const char* __lsan_default_suppressions()
{
  return "leak:libSDL2\nleak:libEGL\nleak:libGL\nleak:_dri.so\nleak:libdbus\nleak:libX11\nleak:libxcb\n";
}

#endif
