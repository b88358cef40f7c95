/*
 * Follows the container as it announces which usable object is current, and checks what using one
 * sets off. Announcements are read from recorded messages after a short run.
 */
#include <gtest/gtest.h>

#include "combat/highlights/InteractiveBehavior.h"
#include "combat/highlights/InteractiveContainer.h"
#include "core/messages/Message.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/MessageRecorder.h"
#include "tests/support/TestClient.h"
#include "ui/pages/Page.h"

namespace Morvik {

TEST(Highlights, PassToTheNextWhenAOneTimeReactorIsUsed) {
  TestClient client;
  auto* container = client.Make(R"({"InteractiveContainer": {}})")->Get<Morvik::InteractiveContainer>();
  const auto place = [&](const std::string& x) {
    return client.Make(R"({"InteractiveBehavior": {}, "InteractiveReactor": {"oneTime": true},
                           "Transform": {"position": [)" +
                       x + ", 0, 0]}}");
  };
  // 4 and -4 are equally far from the container, and the one made first wins. 4.1 is not announced
  // even when it alone is left, so it is out of reach.
  engine::SceneObject *first = place("4"), *second = place("-4");
  place("4.1");
  MessageRecorder messages(container);
  const auto highlighted = [&] {
    client.Run(0.1);
    return messages.Last(Message::SetCurrentInteract).Get<engine::Transform>();
  };
  container->Reaction(Message::Choose, {container->transform});
  EXPECT_EQ(highlighted(), first->transform);

  first->Get<InteractiveBehavior>()->Use(7);
  EXPECT_EQ(highlighted(), second->transform);
  // 0 was used up by the call above and the second 1 is a repeat, so only one message is added to
  // the first.
  for (const int32_t reactor : {0, 1, 1}) container->Reaction(Message::UsedReactor, {reactor, 8});
  EXPECT_EQ(messages.Count(Message::UsedReactor), 2);
  EXPECT_EQ(messages.Last(Message::UsedReactor).Get<int32_t>(), 1);
  EXPECT_EQ(highlighted(), nullptr);
}

TEST(Highlights, AReactorMayOpenAPage) {
  TestClient client;
  auto* desk = client.Make(R"({"InteractiveBehavior": {}, "InteractiveReactorSetPage": {"page": "Shop"}})");
  client.Run(0.1);
  // Recording starts after the scene has settled, so the request comes from the use.
  MessageRecorder messages(StaticType::UI);
  desk->Get<InteractiveBehavior>()->Use(7);
  EXPECT_EQ(messages.Last(Message::RequestPage).Get<Page>(), Page::Shop);
}

}  // namespace Morvik
