// Widgets, windows, list items and pooled objects are destroyed, switched and copied from inside their own
// callbacks. SEED=17 runs that seed alone.

#include <cstdlib>
#include <random>

#include "core/helpers/ExtensionMethods.h"
#include "core/pools/IPool.h"
#include "engine/device/Input.h"
#include "engine/scene/Instantiate.h"
#include "engine/ui/canvas/Graphic.h"
#include "engine/ui/layout/Rectangle.h"
#include "engine/ui/widgets/Button.h"
#include "engine/ui/widgets/Dropdown.h"
#include "engine/ui/widgets/ScrollPages.h"
#include "engine/ui/widgets/Slider.h"
#include "engine/ui/widgets/TextInput.h"
#include "engine/ui/widgets/Toggle.h"
#include "tests/support/RunLength.h"
#include "tests/ui/UiTest.h"
#include "ui/lists/ListItem.h"
#include "ui/lists/PanelCollection.h"
#include "ui/windows/PanelBase.h"
#include "ui/windows/Window.h"

namespace Morvik {
namespace {

using engine::SceneObject;
using engine::Scenes;

class Gremlin;

// One run.
struct Mischief {
  // Takes a remainder, so count must be above zero; the result runs from 0 to count - 1. AnyOf and
  // Pick test for an empty list first.
  size_t Below(size_t count) { return random() % count; }
  bool OneIn(size_t count) { return Below(count) == 0; }
  template <class T>
  T* AnyOf(const std::vector<T*>& all) {
    return all.empty() ? nullptr : all[Below(all.size())];
  }

  // Every choice of a run draws from this one generator, so a seed replays its run only while the
  // number and order of draws stay the same. A new draw anywhere changes what known seeds do.
  std::mt19937 random;
  // Shared by all gremlins. It can end below zero, since Called tests it on entry but not between
  // the acts of its loop: with 1 left and one hit of OneIn(3) it ends at -1.
  int32_t actsLeft = 0;
  int32_t depth = 0;  // acts under way, one inside the other
  Link<SceneObject> stage;
  std::vector<Link<Gremlin>> gremlins;
};

// Templates in Mischief/, each with gremlins wherever its class calls out.
const std::map<std::string, std::string> mischiefPieces = {
    {"Button", R"({"template": "UI/Widgets/Button", "Gremlin": {}})"},
    {"Toggle", R"({"template": "UI/Widgets/Toggle", "Gremlin": {}})"},
    {"Slider", R"({"template": "UI/Widgets/Slider", "Gremlin": {}})"},
    {"Field", R"({"template": "UI/Widgets/TextField", "Gremlin": {}})"},
    {"Stick", R"({"template": "UI/Widgets/Stick", "Gremlin": {}})"},
    {"Dropdown",
     R"({"template": "UI/Widgets/Dropdown", "Gremlin": {}, "Dropdown": {"options": ["a", "b", "c"]},
      "children": {"Options": {"Gremlin": {}, "children": {"Rows": {"children": {"Option": {"Gremlin": {}}}}}}}})"},
    {"Pages",
     R"({"Rectangle": {}, "Image": {}, "ScrollView": {"content": "Rows"}, "ScrollPages": {"marks": "Marks"},
      "children": {"Rows": {"Rectangle": {"size": [400, 100]}, "Gremlin": {}, "children": {"A": {"Rectangle": {}}, "B": {"Rectangle": {}}}},
      "Marks": {"Rectangle": {}, "ToggleGroup": {}, "children": {
        "A": {"Rectangle": {}, "Toggle": {"group": "Marks"}, "Gremlin": {}},
        "B": {"Rectangle": {}, "Toggle": {"group": "Marks"}, "Gremlin": {}}}}}})"},
    {"Window", R"({"template": "UI/Windows/Dialog", "Gremlin": {},
      "Window": {"pages": ["Shop"], "animator": ".", "canvasGroup": ".", "closeWindowButton": "Window/Close"}})"},
    {"Popup", R"({"template": "UI/Windows/Popup", "Gremlin": {},
      "UTWindow": {"pages": ["Daily"], "utView": ".", "closeWindowButton": "Window/Close"}})"},
    {"Panel", R"({"template": "UI/Windows/Popup", "Gremlin": {}, "children": {"Dim": {"Gremlin": {}}},
      "PanelBase": {"panelType": "Map", "viewPanel": ".", "missClickArea": "Dim", "buttonClose": "Window/Close"}})"},
    {"Tabs", R"({"Rectangle": {}, "PanelTabs": {"defaultTabID": "b", "tabNavigator": {"tabs": [
      {"id": "a", "buttonSelector": "TabA", "pagePlace": "A", "sendEvent": true, "tabItemID": "first"}, {"id": "b", "pagePlace": "B"}]}},
      "children": {"TabA": {"Rectangle": {}, "Image": {}, "Button": {}}, "A": {"Gremlin": {}}, "B": {"Gremlin": {}}}})"},
    {"List", R"({"Rectangle": {}, "Column": {}, "Gremlin": {},
      "PanelCollection": {"itemsParent": ".", "referenceType": "Strings", "collectionType": "Refs", "itemType": "ItemImage"}})"},
};

// Each hook and each widget event ends in Called, which may start an act. The act can set off
// hooks of other gremlins, or of this one, before it returns, so a widget may lose its object
// while it is still raising an event.
class Gremlin : public ListItem {
 public:
  static void Spawn(Mischief& mischief) {
    const std::string& name = std::next(mischiefPieces.begin(), mischief.Below(mischiefPieces.size()))->first;
    if (mischief.stage)
      engine::Instantiate(engine::Resources::Load<SceneObject>("Mischief/" + name),
                          mischief.stage->transform);
  }

  void Initialize(const Params&) override { Called(); }
  void Called() {
    // The generator is asked last, so a call that comes after the budget is spent, or with four
    // acts nested, draws nothing. Of the others, half go on.
    if (mischief_.actsLeft <= 0 || mischief_.depth >= 4 || !mischief_.OneIn(2)) return;
    mischief_.depth++;
    do {
      mischief_.actsLeft--;
      // An exception that got past this line would skip the lowering of the depth. As the depth is
      // not reset between seeds, later runs would then nest less deeply.
      engine::Log::Guard(this, [&] { Act(); });
    } while (mischief_.OneIn(3));
    mischief_.depth--;
  }

 protected:
  void WhenCreated() override {
    mischief_.gremlins.push_back(this);
    if (auto* button = object->Get<engine::Button>()) button->clicked.Add(this, &Gremlin::Called);
    if (auto* toggle = object->Get<engine::Toggle>()) toggle->changed.Add(this, [this](bool) { Called(); });
    if (auto* slider = object->Get<engine::Slider>()) slider->changed.Add(this, [this](float) { Called(); });
    if (auto* list = object->Get<engine::Dropdown>()) list->changed.Add(this, [this](int32_t) { Called(); });
    if (auto* field = object->Get<engine::TextInput>()) {
      field->changed.Add(this, [this](const std::string&) { Called(); });
      field->ended.Add(this, [this](const std::string&) { Called(); });
    }
    Called();
  }
  void WhenStarted() override { Called(); }
  void WhenEnabled() override { Called(); }
  void WhenDisabled() override { Called(); }
  void WhenDestroyed() override { Called(); }

 private:
  // Its own object, one around it, or any other gremlin's; also one that was destroyed in this frame.
  SceneObject* Pick() {
    // After this sweep every link that is left has something to reach, so the Reach() below needs
    // no test for null.
    std::erase_if(mischief_.gremlins, [](const Link<Gremlin>& gremlin) { return !gremlin.Reach(); });
    engine::Transform* place = transform;
    if (mischief_.OneIn(3) && !mischief_.gremlins.empty())
      place = mischief_.gremlins[mischief_.Below(mischief_.gremlins.size())].Reach()->transform;
    // Climbing stops short of the stage, of a root and of a child of a root. Each step up has a
    // chance of two in three, so near ancestors are picked more often than far ones.
    const auto isPiece = [&](engine::Transform* one) {
      return one && one->Parent() && one->Parent()->Parent() && one->object != mischief_.stage.Reach();
    };
    while (!mischief_.OneIn(3) && isPiece(place->Parent())) place = place->Parent();
    if (mischief_.OneIn(4) && !place->Children().empty()) place = mischief_.AnyOf(place->Children());
    return place->object;
  }
  template <class T, class Function>
  void With(SceneObject* near, const Function& function) {
    // If the target has no such part, any one on the stage will do. With none there either nothing
    // happens, yet the act has been counted.
    T* part = near->GetBelow<T>(true);
    if (!part && mischief_.stage) part = mischief_.AnyOf(mischief_.stage->GetAllBelow<T>(true));
    if (part) function(part);
  }

  void Act() {
    SceneObject* target = Pick();
    // Holds back the acts that make objects. It is a threshold and not a hard limit: at 39, one
    // Pages piece brings three more gremlins and makes 42.
    const bool hasRoom = mischief_.gremlins.size() < 40;
    engine::Component* part = mischief_.AnyOf(target->Components());
    const std::string key = mischief_.OneIn(2) ? "one" : "two";
    // The lambdas refer to the locals above, which holds because the chosen one runs before this
    // method returns. All entries have the same chance; adding or moving one changes what a seed
    // does.
    const std::function<void()> acts[] = {
        [&] { Scenes::Destroy(target); },
        [&] { Scenes::DestroyNow(target); },
        [&] {
          if (part != target->transform)
            mischief_.OneIn(2) ? Scenes::Destroy(part) : Scenes::DestroyNow(part);
        },
        [&] { target->SetActive(!target->IsActiveSelf()); },
        [&] { target->SetActive(true); },
        [&] { part->SetEnabled(!part->IsEnabled()); },
        [&] {
          if (hasRoom) engine::Instantiate(target, target->transform->Parent());
        },
        [&] {
          if (hasRoom) Spawn(mischief_);
        },
        [&] { Pool()->PutIntoPool(key, part); },
        [&] {
          engine::Component* taken = hasRoom ? Pool()->Get(key, part) : nullptr;
          // What comes out goes onto the stage, where PlayFrame can find it and ClearStage removes
          // it with the rest.
          if (taken && mischief_.stage) taken->transform->SetParent(mischief_.stage->transform, false);
        },
        [&] {
          if (hasRoom) ExtensionMethods::Create<IUIItem>(UIItemType::ItemImage, target->transform);
        },
        [&] {
          With<PanelCollection>(target, [&](PanelCollection* list) {
            if (hasRoom) list->Draw({});
          });
        },
        [&] { With<engine::Dropdown>(target, [](engine::Dropdown* list) { list->Open(); }); },
        [&] {
          With<engine::Dropdown>(target, [&](engine::Dropdown* list) {
            // Clearing, closing and switching get a third each: 1/3 first, then half of the other
            // 2/3. The index goes from 0 to 1 and back; from 2 it asks for -1, which is no option.
            mischief_.OneIn(3)   ? list->ClearOptions()
            : mischief_.OneIn(2) ? list->Close()
                                 : list->SetIndex(1 - list->Index());
          });
        },
        [&] { With<engine::Button>(target, [](engine::Button* button) { button->clicked(); }); },
        [&] {
          With<engine::Toggle>(target, [](engine::Toggle* toggle) { toggle->SetValue(!toggle->Value()); });
        },
        [&] {
          With<engine::Slider>(target, [&](engine::Slider* slider) {
            slider->SetMax(static_cast<float>(mischief_.Below(3)));
          });
        },
        [&] {
          With<engine::ScrollPages>(target,
                                    [&](engine::ScrollPages* pages) { pages->SetPage(mischief_.OneIn(2)); });
        },
        [&] {
          With<engine::TextInput>(target, [&](engine::TextInput* field) {
            mischief_.OneIn(2) ? field->SetFocused(!field->IsFocused()) : field->SetText(key);
          });
        },
        [&] {
          With<Window>(target,
                       [&](Window* window) { mischief_.OneIn(2) ? window->Show(true) : window->Close(); });
        },
        [&] {
          // Shop is a page of the Window piece and Daily one of the Popup piece; Base belongs to
          // neither.
          const Page pages[] = {Page::Base, Page::Shop, Page::Daily};
          UI()->Reaction(Message::RequestPage, {pages[mischief_.Below(std::size(pages))]});
        },
        [&] { UI()->Reaction(Message::ShowPanel, {mischief_.OneIn(2) ? PanelType::Map : PanelType::None}); },
    };
    acts[mischief_.Below(std::size(acts))]();
  }

  Mischief& mischief_ = engine::Client::Current().Of<Mischief>();
};
ENGINE_TYPE(Gremlin)

class RandomUiActs : public UiTest {
 protected:
  RandomUiActs() : UiTest({.files = Files(), .release = true}) {}

  // Spawn loads the pieces by these paths without the ".json". ItemImage is the item type of the
  // List piece, so the items it draws carry a gremlin as well.
  static std::map<std::string, std::string> Files() {
    std::map<std::string, std::string> files = {
        {"UI/Items/ItemType/ItemImage.json", R"({"Rectangle": {}, "Image": {}, "Gremlin": {}})"}};
    for (const auto& [name, text] : mischiefPieces) files["Mischief/" + name + ".json"] = text;
    return files;
  }
  void PlayFrame() {
    // The number to add is settled once: one child on the stage means three spawns. Testing the
    // children anew each time could take far longer, since a new piece may destroy itself or its
    // neighbours while it is being spawned.
    for (size_t count = mischief.stage->transform->Children().size(); count < 4; count++)
      Gremlin::Spawn(mischief);
    engine::Input& input = client.Of<engine::Input>();
    if (auto* graphic = mischief.AnyOf(mischief.stage->GetAllBelow<engine::Graphic>());
        graphic && !mischief.OneIn(3)) {
      const engine::Vector3 place = graphic->transform->Position();
      input.MoveMouse({place.x + static_cast<float>(mischief.Below(40)), place.y});
    }
    // A key goes down in one frame and up in a later one, so the mouse moves in between can drag,
    // and a widget can vanish while it is held.
    const engine::Key key = mischief.OneIn(8) ? engine::Key::Escape : engine::Key::Primary;
    input.IsHeld(key) ? input.Release(key) : input.Press(key);
    // One gremlin is called each frame even if no input reaches a widget. This keeps the budget
    // shrinking, without which the loop in the test would not end.
    if (Gremlin* gremlin = mischief.AnyOf(mischief.stage->GetAllBelow<Gremlin>(true))) {
      client.Post([gremlin = Link<Gremlin>(gremlin)] {
        if (gremlin) gremlin->Called();
      });
    } else {
      Gremlin::Spawn(mischief);
    }
    client.Frame(0.05);
  }
  // With what has gone into the pool.
  void ClearStage() {
    // Call this once the budget is spent: WhenDestroyed then starts no more acts while everything
    // is taken down.
    Scenes::Destroy(mischief.stage);
    // Parked objects hang below the pool and not below the stage. DestroyNow could take children
    // out of the list while this loop walks it.
    for (engine::Transform* parked : As<engine::Component>(BehaviourBase::Pool())->transform->Children())
      Scenes::Destroy(parked->object);
    // Catches gremlins that ended up neither on the stage nor in the pool.
    for (Gremlin* gremlin : mischief.gremlins) {
      if (gremlin) Scenes::Destroy(gremlin->object);
    }
    // Lets the destruction happen before the test counts errors, so those raised by it are charged
    // to this seed and not to the next.
    client.Frame(0.05);
  }

  Mischief& mischief = client.Of<Mischief>();
};

TEST_F(RandomUiActs, NothingCrashesAndNoErrorEscapes) {
  const char* only = std::getenv("SEED");
  const int32_t first = only ? std::atoi(only) : 0;
  const int32_t end = only ? first + 1 : engine::RunLength(20, 2000);
  // A class may well complain of a part that is gone.
  const engine::ExpectedTraces complaints({"Close transform is null!", "Items Parent is NULL",
                                           "needs a Group", "has nothing to animate at",
                                           "an animation can't call"});
  // Stops at the first seed that fails, which the trace names. The count of escaped errors
  // therefore needs no reset between seeds.
  for (int32_t seed = first; seed < end && !HasFailure(); seed++) {
    SCOPED_TRACE("SEED=" + std::to_string(seed));
    mischief.random.seed(seed);
    mischief.stage = Make("Stage", R"("Rectangle": {})");
    for (mischief.actsLeft = 200; mischief.actsLeft > 0;) PlayFrame();
    ClearStage();
    EXPECT_EQ(client.log.Escaped(), 0);
  }
}

}  // namespace
}  // namespace Morvik
