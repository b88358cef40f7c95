/*
 * Starts whole clients to check that a service switched off by the scene is not offered while
 * another still is, and that idling creates nothing lasting.
 */
#include <gtest/gtest.h>

#include "core/routines/ICoroutines.h"
#include "core/routines/IUpdateSystem.h"
#include "core/services/BehaviourBase.h"
#include "tests/support/Census.h"
#include "tests/support/TestClient.h"

namespace Morvik {
namespace {

TEST(Boot, ASceneCanLeaveAServiceOut) {
  TestClient client({.files = {{"Scenes/boot.json", R"({"objects": {"Services": {
      "template": "System/Services", "children": {"UpdateSystem": {"active": false}}}}})"}},
                     .scene = "boot"});
  EXPECT_TRUE(BehaviourBase::Coroutines());
  EXPECT_FALSE(BehaviourBase::UpdateSystem());
}

TEST(Boot, IdleServicesDoNotGrow) {
  TestClient client;
  // Whatever start-up creates must already be in the first census.
  client.Run(11);
  const engine::Census before = engine::Census::Take();
  client.Run(20);
  EXPECT_EQ(engine::Census::Take(), before);
}

}  // namespace
}  // namespace Morvik
