/*
 * Loads sounds through the resources service, gives them up again and checks which survive. A Link
 * does not keep its sound alive, a Ref does, and that difference decides the outcome.
 */
#include <gtest/gtest.h>

#include "core/services/BehaviourBase.h"
#include "engine/graphics/Material.h"
#include "engine/sound/Sound.h"
#include "tests/support/TestClient.h"
#include "world/levels/IResourcesLoader.h"

namespace Morvik {
namespace {

TEST(ResourcesLoader, KeepsWhatItHasLoadedUntilNobodyWantsIt) {
  TestClient client;
  IResourcesLoader* loader = BehaviourBase::ResourcesLoader();
  Link<engine::Sound> idle = loader->Load<engine::Sound>("Sounds/Coming");
  Ref<engine::Sound> used = loader->Load<engine::Sound>("Sounds/Chime");
  client.Frame(0.02);
  ASSERT_TRUE(idle);
  EXPECT_EQ(loader->Load<engine::Sound>("Sounds/Coming"), idle);
  // A path already loaded as a sound gives nothing when asked for as another type.
  EXPECT_FALSE(loader->Load<engine::Material>("Sounds/Coming"));
  EXPECT_FALSE(loader->Load<engine::Sound>("Sounds/Nothing"));

  for (const char* path : {"Sounds/Coming", "Sounds/Chime", "Sounds/Nothing"}) loader->Unload(path);
  client.Frame(0.02);
  EXPECT_FALSE(idle);
  // Unloading ended only the loader's own hold: the Ref kept this sound, and the loader finds the
  // same object again.
  EXPECT_EQ(loader->Load<engine::Sound>("Sounds/Chime"), used);
  EXPECT_TRUE(loader->Load<engine::Sound>("Sounds/Coming"));
}

}  // namespace
}  // namespace Morvik
