/*
 * Checks a bag of parameters that is read by type and position, or by name. An object is filed
 * under its own class and its bases, which is why several counts exceed the number of values
 * added. Reads that find nothing return a fallback or a default, and some named reads also warn
 * through UTDebug. Many methods return the bag, so the tests chain them.
 */
#include "core/toolkit/UTParams.h"

#include <gmock/gmock.h>

#include "core/toolkit/UTDebug.h"
#include "engine/scene/Client.h"

namespace Morvik {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class IMark : public virtual engine::Interface {};
class B : public engine::Object {};
class D : public B, public virtual IMark {};

class UTParamsTest : public testing::Test {
 protected:
  engine::Client client;
};

TEST_F(UTParamsTest, CountsAnObjectOnceForEachOfItsClasses) {
  D* d = New<D>();
  UTParams* bag = UTParams::New(d);
  // d appears twice because it is filed under D and under B. Passing false looks at the B entries
  // alone.
  EXPECT_THAT(bag->GetList<B>(), ElementsAre(d, d));
  EXPECT_THAT(bag->GetList<B>(false), ElementsAre(d));
  EXPECT_EQ(bag->GetList<IMark>().size(), 1u);

  B* b = New<B>();
  bag->Add(b, 1, "a", DebugType::Core);
  // With derived classes included, d fills the first two places. Among the B entries alone, b
  // comes second.
  EXPECT_EQ(bag->Get<B>(1), d);
  EXPECT_EQ(bag->Get<B>(1, {}, false), b);
  EXPECT_EQ(bag->GetLast<D>(), d) << "a mere base is no D";
  EXPECT_EQ(bag->GetList<Value>().size(), 2u + 1 + 2 + 1 + 3);
  EXPECT_TRUE(bag->ContainsValue<std::string>("a"));
  EXPECT_FALSE(bag->Contains<float>());
  // Set replaces values of exactly this class: b goes, the entry of d stays, and d is added once
  // more.
  bag->Set<B>(d);
  EXPECT_THAT(bag->GetList<B>(false), ElementsAre(d, d)) << "only what was exactly a B has gone";
}

TEST_F(UTParamsTest, ReadsByTypeAndFallsBack) {
  UTParams* bag = UTParams::New("x", 5, nullptr, 6);
  // The null is not stored, which leaves "x", 5 and 6.
  EXPECT_EQ(bag->Count(), 3);
  EXPECT_EQ(bag->Get<int32_t>(1), 6);
  EXPECT_EQ(bag->Get<int32_t>(2, 9), 9);
  // The fallback is not an int32_t, so it is ignored and the type's default comes back.
  EXPECT_EQ(bag->Get<int32_t>(2, int64_t{9}), 0);
  EXPECT_FALSE(bag->GetLast<bool>());
  EXPECT_TRUE(bag->GetAt(3).IsNone());
  EXPECT_THAT(bag->GetTypes(), ElementsAre("text", "int32"));
  // One Set replaces both numbers, 5 and 6, with a single 3.
  EXPECT_EQ(bag->Set<int32_t>(3)->ToString(), "Param: List(2): { x 3}}");
}

TEST_F(UTParamsTest, MergesAndClones) {
  UTParams* bag = UTParams::New(1)->AddByID("k", 0)->ID(7);
  // Adding a bag spreads its contents: the named value is overwritten by 1, but the receiver keeps
  // its own ID 7.
  bag->Add(UTParams::New("a")->AddByID("k", 1)->ID(8), UTParams::Empty());
  EXPECT_EQ(bag->GetByID<int32_t>("k"), 1);
  UTParams* clone = bag->Clone();
  // Adding a bag to itself must double what was there, not run on over the values it appends.
  EXPECT_EQ(clone->Add(clone)->ToString(), "Param: {id='7'; List(4): { 1 a 1 a}}");
  EXPECT_TRUE(clone->ContainsByID("k"));
  EXPECT_EQ(bag->Count(), 2);
  // Merge, unlike Add, takes over the other bag's ID, even when it has none.
  EXPECT_FALSE(bag->Merge(UTParams::New())->HasID());
}

TEST_F(UTParamsTest, AnEmptyBagTakesNothingUntilItsFirstAdd) {
  UTParams* bag =
      UTParams::Empty()->AddByID("k", 1)->Set<int32_t>(2)->Merge(UTParams::New(3))->AddIf(false, 4);
  // None of these calls stores anything, and each still returns a bag for the next one in the
  // chain.
  EXPECT_EQ(bag->ToString(), "Param: NULL");
  EXPECT_EQ(bag->AddIf(true, 5)->ToString(), "Param: List(1): { 5}}");
  EXPECT_FALSE(bag->ContainsByID("k"));
}

TEST_F(UTParamsTest, NamedReadsWarn) {
  engine::LogRecorder log;
  UTDebug::SetEnabledLog(true);
  D* d = New<D>();
  UTParams* bag = UTParams::New()->AddByID("d", d)->AddByID(2, 2.5f)->ID("me");
  EXPECT_EQ(bag->GetByID<B>("d"), d);
  // A plain read of a missing name stays silent; TryGetByID below warns about the same name.
  EXPECT_FALSE(UTParams::Empty()->GetByID<bool>("NoTitle"));
  EXPECT_THAT(log.Texts(), IsEmpty());

  bool title = true;
  EXPECT_FALSE(UTParams::Empty()->TryGetByID<bool>("NoTitle", title));
  // A failed try overwrites the variable, so its earlier true must not survive.
  EXPECT_FALSE(title);
  // The value under key 2 is a float and is not converted; the fallback is returned with a
  // warning.
  EXPECT_EQ(bag->GetByID<int32_t>(2, 4), 4);
  EXPECT_EQ(bag->GetID<int32_t>(), 0);
  EXPECT_THAT(log.Texts(), ElementsAre(testing::EndsWith("missing parameter of type bool with ID 'NoTitle'"),
                                       testing::EndsWith("type mismatch: int32 2 (should be float)"),
                                       testing::EndsWith("ID type mismatch: int32 (should be text)")));
  // Named reads accept a derived class unless told not to, and then d is no B. Asking for the
  // interface fails even by default.
  EXPECT_FALSE(bag->GetByID<B>("d", {}, false));
  EXPECT_FALSE(bag->GetByID<IMark>("d"));
}

}  // namespace
}  // namespace Morvik
