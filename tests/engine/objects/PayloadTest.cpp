/*
 * Checks what the engine uses to carry and describe values: Params, Value, Dictionary, Type, and
 * the references Ref and Link. Params are asked by type and by position among the values of that
 * type, so many tests mix types in one list and count. Later tests reach the fields of an object
 * through its Type alone, and follow objects through frames, at whose end those that nobody holds
 * are gone. A Client has to exist while the objects are made, which is why the fixture owns one.
 */
#include <gtest/gtest.h>

#include "engine/objects/Dictionary.h"
#include "engine/objects/Enum.h"
#include "engine/objects/Params.h"
#include "engine/objects/Type.h"
#include "tests/support/Probe.h"

namespace engine::test {
namespace {

ENGINE_ENUM(Colour, int32_t, Red = 0, Green = 5)

class IRunner : public virtual Interface {
 public:
  virtual int32_t Run() = 0;
};
class IFastRunner : public virtual IRunner {};
class Animal : public Object {};
// The virtual bases put the interfaces at another address than the object, so a lookup by
// interface has to convert the pointer.
class Cat : public Animal, public virtual IFastRunner {
 public:
  int32_t Run() override { return 9; }
};
class Lynx : public Cat {};

class PayloadTest : public testing::Test {
 protected:
  Client client;
};

TEST_F(PayloadTest, CountsValuesByTheirExactType) {
  Params params{nullptr, "A", 5, "B", int64_t{7}, 2.5f, Colour::Green, true};
  // The position counts within the type: "B" is string number 1, though it stands fourth in the
  // list.
  EXPECT_EQ(params.Get<std::string>(1), "B");
  EXPECT_EQ(params.Get<int32_t>(), 5);
  EXPECT_EQ(params.Get<int32_t>(1), 0) << "neither an int64 nor an enumeration is an int32";
  EXPECT_EQ(params.Get<int64_t>(), 7);
  EXPECT_EQ(params.Get<float>(), 2.5f);
  EXPECT_EQ(params.Get<double>(), 0);
  EXPECT_EQ(params.Get<Colour>(), Colour::Green);
  // Asked for as Value, everything but the nullptr counts, so "A" is 0 and 5 is 1.
  EXPECT_EQ(params.Get<Value>(1).Get<int32_t>(), 5) << "none is never counted";
  // A position outside the range gives the type's default, as does a type that isn't there.
  EXPECT_EQ(params.Get<int32_t>(-1), 0);
  EXPECT_EQ(params.Get<Vector3>(), Vector3());
}

TEST_F(PayloadTest, CountsObjectsByClassInterfaceAndBase) {
  auto* lynx = New<Lynx>();
  auto* animal = New<Animal>();
  Params params{lynx, "text", animal};
  EXPECT_EQ(params.Get<Animal>(1), animal);
  EXPECT_EQ(params.Get<IRunner>()->Run(), 9);
  EXPECT_EQ(params.Get<IFastRunner>()->AsObject(), lynx);
  // The animal is no IRunner and isn't counted as one, so there is no second.
  EXPECT_EQ(params.Get<IRunner>(1), nullptr);
  EXPECT_EQ(params.Get<Cat>(), lynx);
  // Unlike an interface, a class that derives from the stored object's class is an error and not a
  // null.
  EXPECT_THROW(params.Get<Cat>(1), InvalidCast) << "a mere base of the wanted class";
}

TEST_F(PayloadTest, KeepsThePlaceOfWhatIsGone) {
  Probe* a = Probe::Create("a");
  Probe* b = Probe::Create("b");
  Params params{a, b};
  Scenes::Destroy(a->object);
  EXPECT_EQ(params.Get<Probe>(0), a) << "until it is cleared away";
  client.Frame(0.02);
  // The emptied place still counts as a Probe. If it didn't, b would move from 1 to 0.
  EXPECT_EQ(params.Get<Probe>(0), nullptr);
  EXPECT_EQ(params.Get<Probe>(1), b);
  EXPECT_EQ(params.Get<Transform>(0), nullptr);
}

TEST_F(PayloadTest, CarriesAnythingAndPrintsIt) {
  std::vector<int32_t> list{1, 2, 3};
  // Nine doubles take 72 bytes, a case for values too large to lie in a small buffer.
  std::array<double, 9> large{0, 1};
  Params params{list, large, std::string(100, 'x'), Colour::Green, static_cast<Colour>(4), 0.1f, 1e300, true};
  // The copy is made before the move, and both are read afterwards, so neither may depend on
  // params.
  Params copy = params;
  Params moved = std::move(params);
  EXPECT_EQ(copy.Get<std::vector<int32_t>>(), list);
  EXPECT_EQ(moved.Get<decltype(large)>(), large);
  EXPECT_EQ(copy[2].ToText(), std::string(100, 'x'));
  EXPECT_EQ(copy[3].ToText(), "Green");
  // No Colour has the value 4, so the number is printed.
  EXPECT_EQ(copy[4].ToText(), "4");
  EXPECT_EQ(copy[5].ToText(), "0.1");
  EXPECT_EQ(copy[7].ToText(), "True");
  EXPECT_EQ(copy[3], Value(Colour::Green));
  // Green is 5 as a number, but values of different types aren't equal. Integer gives the bare
  // number.
  EXPECT_NE(copy[3], Value(5));
  EXPECT_EQ(copy[3].Integer(), 5);
}

TEST_F(PayloadTest, CarriesAnotherPayloadAsOneValue) {
  const Params inner{Colour::Red, 7};
  // Wrapping in Value makes the inner payload a single entry, which has to be asked for as Params.
  const Params outer{Colour::Green, Value(inner)};
  EXPECT_EQ(outer.size(), 2u);
  EXPECT_EQ(outer.Count<Colour>(), 1) << "the inner values are not the outer one's";
  EXPECT_EQ(outer.Get<Params>().Get<int32_t>(), 7);
  EXPECT_TRUE(outer.Get<Params>(1).empty());
  EXPECT_EQ(Params{inner}.Get<int32_t>(), 7) << "braces alone copy";
}

TEST_F(PayloadTest, SharesDictionaries) {
  Ref<Dictionary> data = New<Dictionary>();
  data->Set("b", 1);
  data->Set("a", data->Get<int32_t>("b") + 1);
  // Setting a known key again replaces its value, here even by one of another type, and leaves the
  // key in its place.
  data->Set("b", New<Dictionary>());
  std::string keys;
  for (auto [key, value] : *data) keys += key;
  EXPECT_EQ(keys, "ba") << "the order in which the keys came";
  // Get hands out the same dictionary, not a copy, so the text set here is found through the
  // payload below.
  data->Get<Dictionary>("b")->Set("deep", "text");
  EXPECT_EQ(Params{data}.Get<Dictionary>()->Get<Dictionary>("b")->Get<std::string>("deep"), "text");
}

// Types

struct Price {
  // Not an Object, yet described in the same way, so it can be the element of a described list.
  int32_t gold = 1;
  static void Describe(engine::Type& type) { type.Field("gold", &Price::gold); }
};
class House : public Animal, public virtual IRunner {
 public:
  int32_t Run() override { return 0; }
  std::string owner = "nobody";
  std::vector<Price> prices;
  static void Describe(engine::Type& type) {
    type.Field("owner", &House::owner);
    type.Field("prices", &House::prices);
  }
};
class Steeple : public House {
 public:
  // Steeple describes its own field alone; owner and prices come from the description of House.
  float height = 3;
  static void Describe(engine::Type& type) { type.Field("height", &Steeple::height); }
};
ENGINE_TYPE(House)
ENGINE_TYPE(Steeple)

TEST_F(PayloadTest, KnowsItsTypes) {
  const engine::Type* type = Type::Find("Steeple");
  ASSERT_TRUE(type);
  EXPECT_EQ(type->Name(), "engine::test::Steeple");
  EXPECT_EQ(type->Base()->ShortName(), "House");
  EXPECT_TRUE(type->IsA(typeid(IRunner)));
  // They are owner, prices and height.
  ASSERT_EQ(type->Fields().size(), 3u) << "those of the base first";
  Ref<Object> object = type->New();
  auto* tower = As<Steeple>(object.Get());
  // In gives the address of the field inside the given object, so writing there changes the object
  // itself.
  const engine::Field* owner = type->FindField("owner");
  *static_cast<std::string*>(owner->In(object.Get())) = "Anna";
  EXPECT_EQ(tower->owner, "Anna");
  EXPECT_EQ(type->FindField("height")->In(object.Get()), &tower->height);
  const engine::Field* prices = type->FindField("prices");
  // The kind handles the vector without its type being named: it makes two prices, then gives the
  // address of the second, whose gold is looked up through the element's own table.
  prices->kind->resize(prices->In(object.Get()), 2);
  const engine::Field& gold = prices->kind->element->table().Fields().front();
  EXPECT_EQ(gold.In(prices->kind->at(prices->In(object.Get()), 1)), &tower->prices[1].gold);
}

// References

TEST_F(PayloadTest, KeepsSharedObjectsAsLongAsTheyAreHeld) {
  // A Ref keeps its object, a Link merely watches, so the frame ends the animal and not the lynx.
  Ref<Cat> held = New<Lynx>();
  Link<Animal> seen = New<Animal>();
  EXPECT_TRUE(seen);
  client.Frame(0.02);
  EXPECT_TRUE(held);
  EXPECT_FALSE(seen);
  // A dead link is false but still set, which tells it from one that never had an object.
  EXPECT_TRUE(seen.IsSet());
  EXPECT_THROW(*seen, DeadReference);
  EXPECT_THROW(*Ref<Cat>(), DeadReference);
  Link<Animal> same = seen;
  EXPECT_EQ(seen, same) << "the dead keep their identity";
  EXPECT_NE(seen, Link<Animal>());
  // The link now watches the lynx, whose one Ref is dropped in the next step.
  seen = held;
  held = nullptr;
  EXPECT_TRUE(seen) << "until the frame ends";
  client.Frame(0.02);
  EXPECT_FALSE(seen);
}

TEST(ClientEnd, NamesTheRecordsThatAreStillHeld) {
  // Both outlive the client: held still has its record at the end, and the log's callback writes
  // to lines while the client is ending.
  Ref<Animal> held;
  std::vector<std::string> lines;
  {
    Client client;
    client.log.Replace([&](const LogLine& line) { lines.push_back(line.text); });
    held = New<Animal>();
  }
  EXPECT_EQ(lines, std::vector<std::string>{"Still held when its client ended: engine::test::Animal"});
  EXPECT_TRUE(held);
}

}  // namespace
}  // namespace engine::test
