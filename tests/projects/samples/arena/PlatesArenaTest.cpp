/*
 * Checks what the match draws over the world and in its corners: name plates, damage numbers,
 * timers, the sign for using things, and the counts and cards of the gear. Each test starts in a
 * running match on a small screen, turns or moves the player, and then reads the items through the
 * driver. Positions are tested by projecting a world point through the player's camera and
 * measuring how far the item lies from it. The last test bounds the layout work and the
 * allocations of a still picture.
 */
#include <gmock/gmock.h>

#include "combat/health/HitPointsSystem.h"
#include "combat/weapons/inventory/WeaponSwitcher.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/ExtensionsBase.h"
#include "core/values/Clamper.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "engine/ui/layout/Layout.h"
#include "projects/samples/arena/fighters/Fighter.h"
#include "projects/samples/arena/fighters/FigurePlate.h"
#include "projects/samples/arena/hud/ItemWeaponArena.h"
#include "projects/samples/arena/map/SupplyChest.h"
#include "screens/plates/Damage.h"
#include "screens/plates/InteractiveTimer.h"
#include "screens/plates/LoginContext.h"
#include "screens/plates/TeamColors.h"
#include "tests/support/Allocations.h"
#include "tests/support/ArenaClient.h"
#include "ui/texts/DeviceLanguage.h"
#include "ui/texts/ILocalization.h"
#include "world/cameras/FirstPersonCamera.h"

namespace Morvik::Samples {

namespace {

using engine::Key;
using engine::Vector3;

// The screen gets its size before the match starts, and the camera is looked up after it, since it
// belongs to the player's figure. A test may change the size again later.
class ArenaPlatesTest : public testing::Test {
 protected:
  ArenaPlatesTest() {
    SetScreen(800, 450);
    client.StartMatch();
    eye = client.scenes.First<FirstPersonCamera>()->camera;
  }

  void SetScreen(int32_t width, int32_t height) {
    client.Of<engine::Screen>().width = width;
    client.Of<engine::Screen>().height = height;
  }
  void GoTo(const Vector3& place) {
    client.Fighter("Player")->transform->SetPosition(place);
    driver.Wait(0.1);
  }
  // Ends at a fixed place, so the shots at Boris come from the same spot in each test.
  void TakeTheRifle() {
    client.TakeTheRifle();
    GoTo({3, 0, -13});
  }
  void Fire() {
    client.Of<engine::Input>().Press(Key::Primary);
    driver.Wait(0.06);
    client.Of<engine::Input>().Release(Key::Primary);
    driver.Frame();
  }
  // In pixels, between an item and the point over which it belongs.
  float Miss(ItemContext* item, const Vector3& target) {
    // The offset is added in the world, before projecting, and the depth is dropped, so only the
    // distance seen on the screen counts.
    return item->transform->Position().XY().DistanceTo(eye->WorldToScreen(target + item->LocalOffset()).XY());
  }

  ArenaClient client;
  // Refers into the client, which therefore has to be declared, and so built, before it.
  engine::Driver& driver = client.driver;
  engine::Camera* eye = nullptr;
};

TEST_F(ArenaPlatesTest, AFigureUnderTheCrosshairShowsHisNameAndWhatEachShotTakes) {
  Fighter *boris = client.Fighter("Boris"), *dario = client.Fighter("Dario");
  TakeTheRifle();
  client.LookAt(dario->Chest());
  EXPECT_TRUE(driver.IsActive("Info_Item(Dario)"));
  client.LookAt(boris->Chest());
  EXPECT_FALSE(driver.IsActive("Info_Item(Dario)"));
  EXPECT_FALSE(dario->object->Get<FigurePlate>()->IsOn());
  EXPECT_TRUE(boris->object->Get<FigurePlate>()->IsOn());
  EXPECT_EQ(driver.Text("Info_Item(Boris)/Name"), "Boris");
  EXPECT_EQ(driver.Color("Info_Item(Boris)/Name"), TeamColors::Of(1));
  EXPECT_NE(TeamColors::Of(1), engine::Color::White());

  Fire();
  const float left = boris->HitPoints()->HitPoints()->current;
  // Without a hit there would be no number to read below.
  ASSERT_LT(left, 100);
  // The label shows whole numbers: a loss of 20.7 would have to read 20.
  EXPECT_EQ(client.scenes.First<Damage>()->label->Text(), std::to_string(static_cast<int>(100 - left)));
  EXPECT_FLOAT_EQ(driver.Fill("Info_Item(Boris)/Life/Fill"), left / 100);

  // The limit of 20 ends the loop if the shots miss. He is aimed at anew each time, since the kick
  // moves the view.
  for (int shot = 0; shot < 20 && boris->IsAlive(); shot++) {
    driver.Wait(0.2);
    client.LookAt(boris->Chest());
    Fire();
  }
  driver.Wait(1);
  EXPECT_FALSE(driver.IsActive("Info_Item(Boris)")) << "he has fallen";
  EXPECT_EQ(client.scenes.First<Damage>(true), nullptr);
  // Raises him directly, so the test needn't wait for the match to do it.
  boris->HitPoints()->Respawn(nullptr);
  client.LookAt(boris->Chest());
  EXPECT_TRUE(driver.IsActive("Info_Item(Boris)"));
  EXPECT_EQ(driver.Fill("Info_Item(Boris)/Life/Fill"), 1);
}

TEST_F(ArenaPlatesTest, NamesFollowTheLanguage) {
  client.LookAt(client.Fighter("Boris")->Chest());
  ASSERT_EQ(driver.Text("Info_Item(Boris)/Name"), "Boris");
  // The plate is already showing, so it has to change its text in place.
  ExtensionMethods::Localization()->SetSystemLanguage(DeviceLanguage::Russian);
  EXPECT_EQ(driver.Text("Info_Item(Boris)/Name"), "Борис");
}

TEST_F(ArenaPlatesTest, AllItemsStayOnTheirTargetsWhileThePlayerTurnsHoweverTheScreenLies) {
  Fighter* boris = client.Fighter("Boris");
  engine::Transform* latch = driver.Find("Supplies/Latch")->transform;
  // Brings the chest into view, so that its sign can be followed together with the plate and the
  // timer of the turret.
  driver.Find("Supplies")->transform->SetPosition({3.6f, 0, -10});
  TakeTheRifle();
  client.LookAt(boris->Chest());
  driver.Press(Key::T);
  engine::Transform* turret = driver.Find("TurretWeapon(Clone)/Top")->transform;

  for (const bool isUpright : {false, true}) {
    if (isUpright) SetScreen(450, 800);
    driver.Wait(0.4);  // the mouse is smoothed
    client.LookAt(boris->Chest());
    Fire();
    driver.Wait(0.2);
    client.Picture(isUpright ? "plates-portrait" : "plates-landscape");
    auto* plate = driver.Get<LoginContext>("Info_Item(Boris)");
    auto* use = driver.Get<ItemContext>("Indicators(Clone)/Use");
    ASSERT_TRUE(plate->IsOn() && use->IsOn());
    for (int frame = 0; frame < 10; frame++) {
      // Three slow frames keep Boris under the crosshair while all items are compared. The fast
      // ones then turn the player away, where his plate may go but the others must still keep to
      // their places.
      client.Of<engine::Input>().ShiftMouse({frame < 3 ? 2.0f : 40.0f, 0});
      driver.Frame();
      if (plate->IsOn()) {
        EXPECT_LT(Miss(plate, boris->object->Get<FigurePlate>()->Pivot()->Position()), 1);
      }
      EXPECT_LT(Miss(client.scenes.All<Damage>().back(), boris->transform->Position()), 1);
      EXPECT_LT(Miss(client.scenes.First<InteractiveTimer>(), turret->Position()), 1);
      if (frame < 3 && !isUpright) {
        const float column = eye->WorldToScreen(latch->Position() + use->LocalOffset()).x;
        EXPECT_NEAR(use->transform->Position().x, column, 1);
      }
    }
    EXPECT_FALSE(plate->IsOn()) << "he has turned away";
    // The point opposite the turret as seen from the eye: with the eye at z -13 and the turret at
    // -10 it lies at -16. Looking there puts the turret exactly behind him.
    client.LookAt(eye->transform->Position() * 2 - turret->Position());
    driver.Frame();
    EXPECT_EQ(client.scenes.First<InteractiveTimer>()->canvasGroup->alpha, 0) << "the turret is behind him";
    // A point behind the camera can still project onto the screen, so the sign has to be moved off
    // it.
    EXPECT_LT(use->transform->Position().x, 0) << "so is the chest";
  }
}

TEST_F(ArenaPlatesTest, GrenadesAndTurretsAreCountedAndTheChestFillsThemUp) {
  const auto counts = [&] { return driver.Text("Grenades/Amount") + " " + driver.Text("Turrets/Amount"); };
  EXPECT_EQ(counts(), "3 1");
  driver.Press(Key::G);
  EXPECT_EQ(counts(), "2 1");
  for (const char* second : {"3", "2", "1"}) {
    EXPECT_EQ(driver.Text("InteractiveTimer(Clone)"), second);
    // Slightly more than a second, so each look falls safely into the next number. After three of
    // them, 3.06 seconds, the timer must be gone.
    driver.Wait(1.02);
  }
  EXPECT_EQ(client.scenes.First<InteractiveTimer>(true), nullptr);
  driver.Press(Key::T);
  // No chest is near, so this press must not fill anything up.
  driver.Press(Key::E);
  EXPECT_EQ(counts(), "2 0");
  EXPECT_FALSE(driver.IsActive("Indicators(Clone)/Use"));

  GoTo({-1, 0, -21.5f});
  client.LookAt(driver.Find("Supplies/Latch")->transform->Position());
  EXPECT_TRUE(driver.IsActive("Indicators(Clone)/Use"));
  client.Picture("plates-chest");
  // Shortens the refill, so that 1.1 seconds of waiting are enough to see it.
  driver.Get<SupplyChest>("Supplies")->refillTime = 1;
  driver.Press(Key::E);
  // Back to the amounts of the start and not beyond them.
  EXPECT_EQ(counts(), "3 1");
  EXPECT_FALSE(driver.IsActive("Indicators(Clone)/Use")) << "it is empty";
  driver.Wait(1.1);
  EXPECT_TRUE(driver.IsActive("Indicators(Clone)/Use")) << "it is full again";
}

TEST_F(ArenaPlatesTest, EachWeaponThatWasHeldHasOneCard) {
  const auto cards = [&] { return driver.Find("Gear(Clone)/Weapons")->GetAllBelow<IUIItem>().size(); };
  auto* switcher = client.Fighter("Player")->object->Get<WeaponSwitcher>();
  const size_t atFirst = cards();
  // A weapon he starts with already has its card, so the later counts are taken from here.
  EXPECT_EQ(atFirst, switcher->CurrentWeapon() ? 1 : 0);
  // Walks him over two pads, each of which gives a weapon.
  for (const float pad : {-1.0f, 5.0f}) GoTo({pad, 0, -17});
  EXPECT_EQ(cards(), atFirst + 2);
  // One sign for each card, x for the weapon in hand: "--x" means three cards with the last one
  // drawn.
  const auto marks = [&] {
    std::string drawn;
    driver.Wait(0.04);
    for (auto* card : client.scenes.All<Samples::ItemWeaponArena>())
      drawn += card->drawnMark->IsActive() ? 'x' : '-';
    return drawn;
  };
  EXPECT_EQ(marks(), "--x");
  switcher->ChangeWeapon(1);
  // Sent once more for a weapon that already has its card, which must not make a second one.
  ExtensionsBase::Reaction(StaticType::UI, Message::WeaponChase, {});
  EXPECT_EQ(cards(), atFirst + 2);
  EXPECT_EQ(marks(), "-x-");
}

TEST_F(ArenaPlatesTest, AStillFrameWithAHundredPlatesLaysOutAndAllocatesNothing) {
  // Guards who walk would change the picture, and this test needs it still.
  for (const char* walker : {"Nils", "Pavel"}) client.Fighter(walker)->object->SetActive(false);
  TakeTheRifle();
  client.LookAt(client.Fighter("Boris")->Chest());
  for (int i = 0; i < 100; i++) {
    auto* figure = client.Fighter(i % 2 ? "Dario" : "Hugo")->object->Get<FigurePlate>();
    ExtensionsBase::Reaction(StaticType::UI, Message::HighlighlerCreated, {figure, true});
  }
  driver.Wait(1);
  // The hundred made here and the one of Boris, who is under the crosshair.
  ASSERT_EQ(client.scenes.All<LoginContext>().size(), 101);

  const engine::Layout& layout = client.Of<engine::Layout>();
  int32_t laidOut = 0, allocating = 0;
  for (int frame = 0; frame < 100; frame++) {
    // Both are running totals, so a frame counts as busy when a total differs after it. However
    // much a frame does, it adds 1 at most.
    const int64_t work = layout.Work(), allocations = engine::Allocations();
    driver.Frame();
    laidOut += layout.Work() != work;
    allocating += engine::Allocations() != allocations;
  }
  // In these two seconds the match's clock moves twice, and the room's server, in this process, has its beat.
  EXPECT_LE(laidOut, 2);
  EXPECT_LE(allocating, 6);
}

}  // namespace

}  // namespace Morvik::Samples
