/*
 * Checks what is drawn over a battle: name plates, damage numbers, the use button, countdowns and
 * equipment buttons, along with the ray that picks a unit. A unit is announced on the bus and gets
 * a plate; in a frame the ray from the camera finds a unit, switches its glow and reports it, and
 * the plate follows the report. The fixture supplies services for camera and teams, opens the
 * battle page and its windows, and then clears the recorder, so that tests compare the messages
 * they cause. Positions are compared in pixels, through the same camera.
 */
#include <set>

#include "combat/health/IDamageHandler.h"
#include "combat/highlights/InteractiveBehavior.h"
#include "combat/highlights/InteractiveContainer.h"
#include "combat/highlights/InteractiveItemDetector.h"
#include "combat/interaction/IContextMessage.h"
#include "core/helpers/ExtensionMethods.h"
#include "core/services/StaticBehaviour.h"
#include "core/values/Clamper.h"
#include "data/profile/IProfile.h"
#include "economy/offers/ItemShopType.h"
#include "economy/offers/WeaponSlot.h"
#include "engine/animation/Animator.h"
#include "engine/content/Resources.h"
#include "engine/device/Input.h"
#include "engine/device/Screen.h"
#include "engine/graphics/Camera.h"
#include "engine/graphics/Texture.h"
#include "engine/ui/canvas/Group.h"
#include "engine/ui/canvas/Image.h"
#include "engine/ui/canvas/TextGraphic.h"
#include "online/players/Team.h"
#include "screens/plates/ButtonContext.h"
#include "screens/plates/Damage.h"
#include "screens/plates/IHighlightable.h"
#include "screens/plates/ITeamManager.h"
#include "screens/plates/InteractiveTimer.h"
#include "screens/plates/ItemContextEnabler.h"
#include "screens/plates/LoginContext.h"
#include "screens/plates/RaycastHighlighter.h"
#include "tests/support/Census.h"
#include "tests/ui/UiTest.h"
#include "ui/lists/ListItem.h"
#include "world/cameras/IMainCamera.h"

namespace Morvik {

namespace {

using engine::Color;
using engine::Vector2;
using engine::Vector3;
using testing::ElementsAre;

// The service through which the interface finds its camera. The engine camera is added to the
// object on the first call of Camera, which the fixture makes at once.
class PlateCamera : public StaticBehaviour, public virtual IMainCamera {
 public:
  Morvik::StaticType StaticType() override { return StaticType::MainCamera; }
  ICameraEffecter* Effecter() override { return nullptr; }
  engine::Camera* Camera() override { return ExtensionMethods::GetOrAdd<engine::Camera>(object); }
  engine::Transform* Transform() override { return transform; }
  Vector3 PointFromCamera() override { return {}; }
  void SetTarget(engine::Transform*) override {}
};

class RedAndBlue : public StaticBehaviour, public virtual ITeamManager {
 public:
  Morvik::StaticType StaticType() override { return StaticType::TeamManager; }
  std::vector<Team> TeamsInBattle() override { return {}; }
  std::vector<PlayerHero> Players() override { return {}; }
  Color GetColor(int32_t team) override { return team == 0 ? Color::Blue() : Color::Red(); }
  void AddScore(int32_t) override {}
  void Defeat(int32_t) override {}
  void Victory(int32_t) override {}
};

// It says on the bus what is done to it, so that one recorder has the order of everything.
class PlatedUnit : public engine::Component,
                   public SenderAndSubscriber,
                   public virtual IHighlightable,
                   public virtual IDamageHandler {
 public:
  int32_t team = 0;
  std::optional<Color> glow;

  std::string Label() override { return object->name; }
  engine::Transform* Pivot() override { return transform; }
  int32_t Team() override { return team; }
  bool IsOn() override { return glow.has_value(); }
  // Stores the colour before speaking, so a listener on the bus already finds the unit on.
  void On(const Color& color) override {
    glow = color;
    ExtensionsBase::Reaction(StaticType::UI, Message::Say, {object->name + " on"});
  }
  void Off() override {
    glow.reset();
    ExtensionsBase::Reaction(StaticType::UI, Message::Say, {object->name + " off"});
  }
  std::string Description() override { return object->name; }
  void SetDescription(const std::string&) override {}
  void Reaction(Message, const Params&) override {}
  std::string ToString() override { return object->name; }
};

// The tests need just the identity of this context, so the getters give empty values. The events
// are members, because the interface hands them out by reference.
class NoteOverPoint : public engine::Object, public virtual IContextMessage {
 public:
  std::string Message() override { return {}; }
  void SetMessage(const std::string&) override {}
  float DestroyTime() override { return 0; }
  void SetDestroyTime(float) override {}
  Vector3 Pos3D() override { return {}; }
  engine::Transform* Point() override { return nullptr; }
  Color FillColor() override { return {}; }
  Color OwnerColor() override { return {}; }
  engine::Transform* Transform() override { return nullptr; }
  engine::Event<bool>& OnSetVisible() override { return visible_; }
  engine::Event<float>& OnSetProgressLabel() override { return updated_; }
  engine::Event<int32_t, const std::string&>& OnTriggered() override { return triggered_; }
  engine::Event<>& OnDestroyObject() override { return destroyed_; }
  engine::Event<float>& OnUpdate() override { return updated_; }

 private:
  engine::Event<bool> visible_;
  engine::Event<float> updated_;
  engine::Event<int32_t, const std::string&> triggered_;
  engine::Event<> destroyed_;
};

class ItemOfAGame : public ListItem {
 public:
  Params given;
  void Initialize(const Params& parameters) override { given = parameters; }
};
ENGINE_TYPE(ItemOfAGame)

class PlatesTest : public UiTest {
 protected:
  PlatesTest()
      : UiTest({.files = {{"UI/Items/ItemType/ItemContext.json", R"({"Rectangle": {}, "ItemOfAGame": {}})"},
                          {"Entities/Shop/Helmet.json", R"({"class": "ShopEntity", "id": 7})"},
                          {"Entities/Shop/Nothing.json", R"({"class": "ShopEntity", "id": -1})"}}}) {
    // The highlighter keeps the middle of the screen it started with, so the size is set before
    // anything else here.
    SetScreen(1280, 720);
    camera = eye->Add<PlateCamera>()->Camera();
    highlighter->camera = camera;
    // All bits are set, so no layer is left out; WhatTheRayCannotHighlight uses 0 for the
    // opposite.
    highlighter->mask = -1;
    Request({Page::Battle});
    Make("Indicators", R"("template": "UI/Windows/Indicators")");
    Make("Gear", R"("template": "UI/Windows/Gear")");
    messages.Clear();
  }

  void SetScreen(int32_t width, int32_t height) {
    client.Of<engine::Screen>().width = width;
    client.Of<engine::Screen>().height = height;
  }
  // With its plate; what a ray hits is a child.
  PlatedUnit* Unit(const std::string& name, const Vector3& place, int32_t team, bool alwaysShown = false) {
    // The collider sits on a child while the component is on the root, so the ray's hit has to be
    // led back to the root. The name is set before the announcement because the plate's object is
    // called after it, as in Info_Item(A).
    engine::SceneObject* object = client.Make(R"({"children": {"Body": {"BoxCollider": {}}}})");
    object->name = name;
    object->transform->SetPosition(place);
    auto* unit = object->Add<PlatedUnit>();
    unit->team = team;
    ui->Reaction(Message::HighlighlerCreated, {unit, alwaysShown});
    messages.Clear();
    return unit;
  }
  engine::Transform* Thing(const Vector3& place) {
    engine::Transform* thing = engine::SceneObject::Create("Thing")->transform;
    thing->SetPosition(place);
    return thing;
  }
  void LookAt(const Vector3& point) {
    // The eye stays at the origin, so a point is also a direction. The frame is needed for the ray
    // to be cast anew.
    eye->transform->SetRotation(engine::Quaternion::LookRotation(point));
    driver.Frame();
  }
  void Hit(engine::Transform* target, float damage) {
    ui->Reaction(Message::Hit, {target->Position(), damage, target});
  }
  // In pixels, between the pivot of an item and a point of the world.
  float Miss(engine::Transform* item, const Vector3& world) {
    return item->Position().XY().DistanceTo(camera->WorldToScreen(world).XY());
  }
  template <class T>
  size_t Count() {
    // Hidden objects count too, so a plate that is merely switched off is not taken for one that
    // has ended.
    return client.scenes.All<T>(true).size();
  }

  engine::SceneObject* eye = engine::SceneObject::Create("Eye");
  // Null until the constructor's body fills it; the highlighter below is added before that and
  // gets the camera there.
  engine::Camera* camera = nullptr;
  RaycastHighlighter* highlighter = eye->Add<RaycastHighlighter>();
  RedAndBlue* teams = engine::SceneObject::Create("Teams")->Add<RedAndBlue>();
  InteractiveContainer* usables = engine::SceneObject::Create("Usables")->Add<InteractiveContainer>();
};

TEST_F(PlatesTest, TheHighlightAndThePlateGoFromUnitToUnit) {
  PlatedUnit* a = Unit("A", {0, 0, 10}, 0);
  PlatedUnit* b = Unit("B", {5, 0, 10}, 1);
  EXPECT_FALSE(driver.IsActive("Info_Item(A)"));
  driver.Wait(0.1);
  EXPECT_THAT(messages.Texts(), ElementsAre("Say A on", "Highlighted A"));
  EXPECT_TRUE(driver.IsActive("Info_Item(A)"));
  // The box is centred at 10 and one unit deep, so its near face is at 9.5.
  EXPECT_NEAR(highlighter->Point().z, 9.5f, 0.01f);

  messages.Clear();
  LookAt({5, 0, 10});
  // The old unit is released and an empty report sent before the new one lights up, so the two do
  // not glow at once.
  EXPECT_THAT(messages.Texts(), ElementsAre("Say A off", "Highlighted", "Say B on", "Highlighted B"));
  EXPECT_FALSE(a->IsOn());
  EXPECT_EQ(b->glow, Color::Red());
  EXPECT_FALSE(driver.IsActive("Info_Item(A)"));
  EXPECT_EQ(driver.Text("Info_Item(B)/Name"), "B");
  EXPECT_EQ(driver.Color("Info_Item(B)/Name"), Color::Red());
  EXPECT_LT(Miss(driver.Find("Info_Item(B)")->transform, {5, 0, 10}), 1) << "in its very first frame";

  messages.Clear();
  engine::Scenes::Destroy(b->object);
  driver.Wait(0.1);
  // A destroyed unit is not told to go off; the empty report alone takes back the highlight.
  EXPECT_THAT(messages.Texts(), ElementsAre("Highlighted"));
  EXPECT_EQ(Count<LoginContext>(), 1);
}

TEST_F(PlatesTest, PlatesEndWithTheirUnitsWhetherSeenOrNot) {
  const auto comeAndGo = [&] {
    PlatedUnit* units[] = {Unit("Hidden", {5, 0, 10}, 0), Unit("Shown", {-5, 0, 10}, 0, true)};
    driver.Frame();
    // An empty report means that nothing is highlighted; a plate that is always shown has to
    // survive it.
    ui->Reaction(Message::Highlighted, {});
    EXPECT_TRUE(driver.IsActive("Info_Item(Shown)"));
    for (PlatedUnit* unit : units) engine::Scenes::Destroy(unit->object);
    driver.Wait(0.1);
    messages.Clear();
    return engine::Census::Take();
  };
  // The first round sets the measure; an equal second census means that a further pair of units
  // leaves nothing behind.
  const engine::Census first = comeAndGo();
  EXPECT_EQ(Count<LoginContext>(), 0);
  EXPECT_EQ(comeAndGo(), first);
}

TEST_F(PlatesTest, WhatTheRayCannotHighlight) {
  PlatedUnit* unit = Unit("A", {0, 0, 10}, 0);
  const auto lights = [&] {
    driver.Frame();
    return unit->IsOn();
  };
  highlighter->mask = 0;
  EXPECT_FALSE(lights());
  highlighter->mask = -1;
  EXPECT_TRUE(lights());
  unit->transform->SetParent(Thing({}));
  EXPECT_FALSE(lights()) << "only a root counts";
  unit->transform->SetParent(nullptr);
  // Moves the near face to 501.5, beyond the reach; at 499 it is 498.5 and within it, so the limit
  // lies between the two.
  unit->transform->SetPosition({0, 0, 502});
  EXPECT_FALSE(lights());
  unit->transform->SetPosition({0, 0, 499});
  EXPECT_TRUE(lights());

  // The ray still goes through the old middle, 640 by 360, while the new one is 360 by 640. With
  // followsScreenSize it is taken anew.
  SetScreen(720, 1280);
  EXPECT_FALSE(lights()) << "the middle is that of the start";
  highlighter->followsScreenSize = true;
  highlighter->fovCamera = Thing({})->object->Add<engine::Camera>();
  highlighter->fovCamera->fieldOfView = 20;
  EXPECT_TRUE(lights());
  EXPECT_EQ(camera->fieldOfView, 20);
  highlighter->SetEnabled(false);
  EXPECT_FALSE(lights());
}

TEST_F(PlatesTest, WithoutATeamManagerAllIsWhiteAndNamesAreShownAsTyped) {
  engine::Scenes::DestroyNow(teams->object);
  PlatedUnit* unit = Unit("<b>Al\nBo", {0, 0, 10}, 1);
  driver.Frame();
  EXPECT_EQ(unit->glow, Color::White());
  const engine::TextGraphic* name = client.scenes.First<LoginContext>()->label;
  EXPECT_EQ(name->color, Color::White());
  EXPECT_FALSE(name->HasMarkup());
  // The tag stays as plain letters and the line break becomes a space, so a name can neither
  // restyle the plate nor break its line.
  EXPECT_EQ(name->Text(), "<b>Al Bo");
}

TEST_F(PlatesTest, TheBarFollowsTheHandlerOfItsOwnUnit) {
  PlatedUnit* a = Unit("A", {0, 0, 10}, 0, true);
  Unit("B", {5, 0, 10}, 0, true);
  // A clamper carries the health, 25 of 100 giving a fill of 0.25; the plain number after it has
  // to leave the bar alone.
  a->Event(Message::Hit, {New<Clamper>(25, 100)});
  a->Event(Message::Hit, {7.0f});
  EXPECT_EQ(driver.Fill("Info_Item(A)/Life/Fill"), 0.25f);
  EXPECT_EQ(driver.Fill("Info_Item(B)/Life/Fill"), 1);
  a->Event(Message::Respawn, {});
  EXPECT_EQ(driver.Fill("Info_Item(A)/Life/Fill"), 1);
}

TEST_F(PlatesTest, APlateFlashesOnceAtATimeAndGetsItsColourBack) {
  PlatedUnit* unit = Unit("A", {0, 0, 10}, 1);
  const auto colorAfter = [&](double seconds) {
    Hit(unit->transform, 1);
    driver.Wait(seconds);
    return driver.Color("Info_Item(A)/Name");
  };
  driver.Frame();
  // Pure red has no green, so green above 0.3 shows that a flash is on.
  EXPECT_GT(colorAfter(0.06).g, 0.3f);
  EXPECT_EQ(colorAfter(0.2), Color::Red()) << "a second flash would end in a paler colour";
  EXPECT_GT(colorAfter(0.06).g, 0.3f);

  // Turns away in mid flash, which hides the plate, and back again; the colour must be restored
  // though the flash was cut off.
  LookAt({1, 0, 0});
  LookAt({0, 0, 1});
  EXPECT_EQ(driver.Color("Info_Item(A)/Name"), Color::Red());
  EXPECT_GT(colorAfter(0.06).g, 0.3f);
}

TEST_F(PlatesTest, NumbersAreCutToWholeOnesFloatFourWaysAndEnd) {
  engine::Transform* target = Thing({2, 0, 10});
  // The fraction is dropped towards zero: -3.7 becomes -3, where rounding down would give -4.
  for (const auto& [damage, text] : {std::pair{12.9f, "12"}, {0.99f, "0"}, {-3.7f, "-3"}}) {
    Hit(target, damage);
    auto* number = client.scenes.All<Damage>().back();
    EXPECT_EQ(number->label->Text(), text);
    EXPECT_LT(Miss(number->transform, target->Position() + number->LocalOffset()), 1);
  }
  // Enough hits for four clips: picked evenly at random, a given one would be missed with odds of
  // (3/4)^30, about 1 in 5600. The set sorts the names, hence the alphabetical order expected
  // below.
  for (int i = 0; i < 30; i++) Hit(target, 1);
  driver.Wait(0.1);
  std::set<std::string_view> clips;
  for (Damage* number : client.scenes.All<Damage>()) clips.insert(number->animator->State());
  EXPECT_THAT(clips, ElementsAre("Left", "Right", "UpLeft", "UpRight"));
  driver.Wait(0.8);
  EXPECT_EQ(Count<Damage>(), 0);
}

TEST_F(PlatesTest, NumbersDontPileUpBehindAnotherPage) {
  engine::Transform* target = Thing({2, 0, 10});
  Hit(target, 1);
  driver.Wait(0.1);
  Request({Page::ExitMenu});
  // No number is made while another page is open, so the one counted next is the first.
  Hit(target, 2);
  EXPECT_EQ(Count<Damage>(), 1);
  Request({Page::Battle});
  driver.Wait(0.6);
  EXPECT_EQ(Count<Damage>(), 0);
}

TEST_F(PlatesTest, TheUseButtonStandsOverWhatIsNearAndPressesTheKey) {
  EXPECT_FALSE(driver.IsActive("Indicators/Use"));
  usables->SetController(eye->transform);
  engine::Transform* lever = Thing({1, -1, 3});
  lever->object->Add<InteractiveBehavior>();
  driver.Frame();
  EXPECT_TRUE(driver.IsActive("Indicators/Use"));
  // The button stands one unit over the lever, so the height of -1 becomes 0.
  EXPECT_LT(Miss(driver.Find("Indicators/Use")->transform, {1, 0, 3}), 1);

  MessageRecorder keys(client.Make(R"({"InputController": {}})")->Get<ISender>());
  driver.Click("Indicators/Use/Key");
  EXPECT_THAT(keys.Texts(), testing::Contains("Button Use, Down"));

  const engine::Transform* use = driver.Find("Indicators/Use")->transform;
  // To the side and behind. A point behind the camera would project mirrored into the view, so the
  // projection alone is not enough to keep the button out.
  for (const Vector3& place : {Vector3{3, 0, 1}, Vector3{0, 0, -3}}) {
    lever->SetPosition(place);
    driver.Frame();
    EXPECT_LT(use->Position().x, 0) << "it is out of view";
  }
  // So close and low that the spot falls below the screen; the button is kept above the lower
  // edge.
  lever->SetPosition({0, -1.5f, 0.5f});
  driver.Frame();
  EXPECT_GT(use->Position().y, 0) << "it is at the player's feet";

  // Five units away is out of reach, while the first place, about 3.3 away, was within it.
  lever->SetPosition({0, 0, 5});
  driver.Frame();
  EXPECT_FALSE(driver.IsActive("Indicators/Use"));
}

TEST_F(PlatesTest, AGrenadeCountsDownAndIsOneLess) {
  // The first number is the stock before the use, so 2 leaves 1; the second is the countdown in
  // seconds.
  ui->Reaction(Message::GrenadesUse, {2, 3, "UI/Icons/Grenade", Thing({1, 0, 10})});
  EXPECT_EQ(driver.Text("Grenades/Amount"), "1");
  EXPECT_EQ(driver.Color("Grenades/Icon"), Color::White());
  Ref<InteractiveTimer> timer = client.scenes.First<InteractiveTimer>();
  EXPECT_EQ(timer->captionImage->Sprite(), engine::Resources::Load<engine::Sprite>("UI/Icons/Grenade"));
  EXPECT_LT(Miss(timer->transform, {1, 0, 10}), 1);
  std::map<std::string, int32_t> frames;
  for (int i = 0; timer && i < 200; i++) {
    // Counts the frames per shown text. Three seconds of 50 or 51 frames each end well within 200,
    // and 0 is never shown.
    frames[timer->timerText->Text()]++;
    driver.Frame();
  }
  const auto aSecond = testing::AllOf(testing::Ge(50), testing::Le(51));
  EXPECT_THAT(frames, ElementsAre(testing::Pair("1", aSecond), testing::Pair("2", aSecond),
                                  testing::Pair("3", aSecond)));
}

TEST_F(PlatesTest, TheLastOneTurnsItsIconRedAndNoneMakesNoCountdown) {
  // A countdown of 0 makes no timer, but the stock still falls from 3 to 2.
  ui->Reaction(Message::TurretUse, {3, 0, ""});
  ui->Reaction(Message::GrenadesUse, {1, 3, "UI/Icons/Grenade", Thing({1, 0, 10})});
  EXPECT_EQ(driver.Text("Grenades/Amount"), "0");
  EXPECT_EQ(driver.Color("Grenades/Icon"), Color::Red());
  EXPECT_EQ(driver.Text("Turrets/Amount"), "2");
  EXPECT_EQ(driver.Color("Turrets/Icon"), Color::White());
  // With a stock of 0 the amount stays at 0 instead of going to -1 and no timer starts, so the
  // single one counted below is the grenade's.
  ui->Reaction(Message::TurretUse, {0, 3, "UI/Icons/Turret", Thing({1, 0, 10})});
  EXPECT_EQ(driver.Text("Turrets/Amount"), "0");
  EXPECT_EQ(driver.Color("Turrets/Icon"), Color::Red());
  EXPECT_EQ(Count<InteractiveTimer>(), 1);
}

TEST_F(PlatesTest, ACountdownIsFaintWhereThePlayerAims) {
  const engine::Ray ahead = camera->ScreenToRay(client.Of<engine::Screen>().Size() / 2);
  // A point ten units along the ray through the middle of the screen. The countdown is faint with
  // its target 0.3 below this point and clear with the target 0.3 above it.
  const Vector3 aim = ahead.origin + ahead.direction * 10;
  ui->Reaction(Message::GrenadesUse, {2, 9, "UI/Icons/Grenade", Thing(aim - Vector3{0, 0.3f, 0})});
  Ref<InteractiveTimer> timer = client.scenes.First<InteractiveTimer>();
  driver.Frame();
  EXPECT_LT(timer->canvasGroup->alpha, 0.3f);
  timer->SetTarget(Thing(aim + Vector3{0, 0.3f, 0}));
  driver.Wait(0.2);
  EXPECT_GT(timer->canvasGroup->alpha, 0.9f);
}

TEST_F(PlatesTest, ACountdownEndsWithItsObjectAndOutlastsAHiddenPage) {
  engine::Transform* dud = Thing({1, 0, 10});
  ui->Reaction(Message::GrenadesUse, {2, 9, "UI/Icons/Grenade", dud});
  ui->Reaction(Message::TurretUse, {2, 1, "UI/Icons/Turret", Thing({2, 0, 10})});
  engine::Scenes::Destroy(dud->object);
  driver.Frame();
  EXPECT_EQ(Count<InteractiveTimer>(), 1);
  driver.Find("Gear")->SetActive(false);
  driver.Find("Gear")->SetActive(true);
  // Just past the turret's 1 second: switching the window off and on must not leave its countdown
  // stuck.
  driver.Wait(1.1);
  EXPECT_EQ(Count<InteractiveTimer>(), 0);
}

TEST_F(PlatesTest, TheItemDetectorTakesACounterForADroppedItem) {
  Thing({})->object->Add<InteractiveItemDetector>();
  Unit("A", {0, 0, 10}, 0);
  engine::SceneObject* dropped = client.Make(R"({"BoxCollider": {}, "InteractiveItemController": {}})");
  driver.Frame();
  // Gives the transform that was reported during one frame, or null if none was. Clearing first
  // keeps the report of an earlier place from being read.
  const auto reports = [&](const Vector3& place) {
    dropped->transform->SetPosition(place);
    messages.Clear();
    driver.Frame();
    return messages.Last(Message::ShowDropedItem).Get<engine::Transform>();
  };
  const engine::Ray pointer = camera->ScreenToRay(client.Of<engine::Input>().PointerPosition());
  EXPECT_EQ(reports(pointer.origin + pointer.direction * 5), nullptr);
  // The same place is reported now but not before, so the detector waits for this message.
  ui->Reaction(Message::ViewInteractiveUse, {true});
  EXPECT_EQ(reports(pointer.origin + pointer.direction * 5), dropped->transform);
  EXPECT_EQ(reports({0, 50, 0}), nullptr);
}

TEST_F(PlatesTest, HostedItemsGetTheirContextAndEndWithTheGame) {
  Make("Contexts", R"("PanelContexts": {"itemsRoot": "."})");
  ui->Reaction(Message::CreateContext, {7});
  EXPECT_EQ(Count<ItemOfAGame>(), 0);
  auto* note = New<NoteOverPoint>();
  for (const Message end : {Message::EndGame, Message::ClearContexts}) {
    for (int i = 0; i < 3; i++) ui->Reaction(Message::CreateContext, {note});
    auto* item = driver.Get<ItemOfAGame>("Contexts");
    ASSERT_EQ(item->given.size(), 3);
    EXPECT_TRUE(item->given[0].IsNone());
    EXPECT_EQ(item->given.Get<IContextMessage>(), note);
    // One item goes by itself first, so the end of the game has to clear the other two and cope
    // with the gap.
    item->DestroySelf();
    EXPECT_EQ(Count<ItemOfAGame>(), 2);
    ui->Reaction(end, {});
    EXPECT_EQ(Count<ItemOfAGame>(), 0);
  }
}

class ProfileWithAHelmet : public StaticBehaviour, public virtual IProfile {
 public:
  Morvik::StaticType StaticType() override { return StaticType::Profile; }
  int32_t Credits() override { return 0; }
  void SetCredits(int32_t) override {}
  void AddExpa(int32_t) override {}
  int32_t Slots() override { return 0; }
  // The 7 is the id of Helmet.json in the fixture; other slots give -1, the id of Nothing.json.
  int32_t GetWeaponIdInSlot(WeaponSlot slot) override { return slot == WeaponSlot::Helmet ? 7 : -1; }
  int32_t GetItemIdInSlot(CustomizeType) override { return -1; }
  void SetItemIdToSlot(CustomizeType, int32_t) override {}
  bool ItemUsed(int32_t) override { return false; }
};

TEST_F(PlatesTest, AnEquipmentButtonSelectsWhatItsSlotHolds) {
  Thing({})->object->Add<ProfileWithAHelmet>();
  client.Make(R"({"EntitiesContainer": {}})");
  auto* button = ExtensionMethods::Create<ButtonContext>(
      UIItemType::ItemLoginContext, driver.Find("Gear")->transform,
      {Thing({0, 0, 5}), engine::Resources::Load<engine::Sprite>("UI/Icons/Star"), ItemShopType::ItemHelmet,
       WeaponSlot::Helmet});
  button->object->name = "Helmet";
  Make("Switch",
       R"("Rectangle": {"position": [0, -300]}, "template": "UI/Widgets/Toggle", "ItemContextEnabler": {},
                    "Toggle": {"changed": "ItemContextEnabler.Check"})");
  EXPECT_FALSE(driver.IsActive("Helmet"));
  driver.Click("Switch");
  messages.Clear();
  driver.Click("Helmet/Key");
  driver.Click("Switch");
  EXPECT_THAT(messages.Texts(),
              ElementsAre("HighlightItem Helmet, True", "SelectItem Request, ItemHelmet, 0, True, Helmet",
                          "HighlightItem Helmet, False"));
  EXPECT_FALSE(driver.IsActive("Helmet"));
}

TEST_F(PlatesTest, TheCameraOverlayIsSwitchedWithoutAChangeOfThePage) {
  Make("Overlay", R"("WindowCamera": {"pages": ["Battle"], "hideOnStart": false})");
  // The overlay starts shown, so false comes first to make both steps a change.
  for (const bool shown : {false, true}) {
    ui->Reaction(Message::ShowWindowRequest, {shown});
    EXPECT_EQ(driver.IsActive("Overlay"), shown);
  }
  EXPECT_EQ(messages.Count(Message::SetPage), 0);
  // The last request showed the overlay, yet leaving its page still hides it.
  Request({Page::Base});
  EXPECT_FALSE(driver.IsActive("Overlay"));
}

}  // namespace

}  // namespace Morvik
