/*
 * Starts the office project in a test client and checks two things: which rooms the departments
 * hold once the base page is open, and whether a press reaches a room or the button above it. The
 * rooms are read from the scene by name, the presses are sent as mouse input at screen positions,
 * and the log shows who heard them. The store page, opened by the second press, is checked last.
 */
#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "core/messages/Message.h"
#include "core/services/ExtensionsBase.h"
#include "engine/device/Input.h"
#include "engine/graphics/Camera.h"
#include "projects/minor/office/OfficeViews.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/RunUntil.h"
#include "tests/support/TestClient.h"
#include "ui/pages/IUI.h"
#include "ui/pages/Page.h"

namespace Morvik {

namespace {

using testing::ElementsAre;

TEST(Office, ADepartmentWithoutARoomGetsItsFirstOneAndRoomsHearPresses) {
  // Stands before the client, so that it already listens when the start logs this message.
  engine::ExpectedError error("data.Rooms.Add(reference.RoomReference);");
  TestClient client({.project = "office"});
  RunUntil(client, "the office opens", [] { return BehaviourBase::UI()->CurrentPage() == Page::Base; });
  client.Run(0.2);
  const auto rooms = [&](const std::string& department) {
    std::vector<std::string> kinds;
    for (engine::Transform* room : client.driver.Find(department + "/Rooms")->transform->Children()) {
      // Keeps what follows the first ')' in the name. Without one, find gives npos, and npos + 1
      // wraps to 0, so the whole name stays.
      kinds.push_back(room->object->name.substr(room->object->name.find(')') + 1));
    }
    return kinds;
  };
  EXPECT_THAT(rooms("departments.sales"), ElementsAre("rooms.desks", "rooms.meeting"));
  EXPECT_THAT(rooms("departments.store"), ElementsAre("rooms.shelves"));
  ExtensionsBase::Event(StaticType::ProfileCommon, Message::ProfileLoaded, {});
  EXPECT_EQ(client.scenes.All<RoomView>().size(), 3u);

  // The room is pressed where no button lies over it.
  engine::LogRecorder log;
  auto& input = client.Of<engine::Input>();
  RoomView* room = client.scenes.All<RoomView>()[0];
  const engine::Vector3 place = engine::Camera::Main()->WorldToScreen(room->transform->Position());
  // Down and up get a frame each, so the game sees them as two events.
  const auto press = [&](engine::Vector2 point) {
    input.MoveMouse(point);
    input.Press(engine::Key::Primary);
    client.driver.Frame();
    input.Release(engine::Key::Primary);
    client.driver.Frame();
  };
  press(place.XY());
  EXPECT_EQ(log.Count("Down on: " + room->object->name), 1);
  log.Clear();
  press(client.driver.Position("ToStore"));
  EXPECT_EQ(log.Count("Down on"), 0);
  RunUntil(client, "the store opens", [] { return BehaviourBase::UI()->CurrentPage() == Page::Store; });
  client.Run(0.3);
  EXPECT_TRUE(client.driver.IsActive("Store(Clone)/Window/Cancel"));
  EXPECT_FALSE(client.driver.IsActive("Store(Clone)/Window/Auto"));
  client.Picture("office-store");
}

}  // namespace

}  // namespace Morvik
