/*
 * Checks the tables that ENGINE_ENUM and ENGINE_MEMBER_ENUM build from an enum's own list, and the
 * conversions that rest on them. Fruit packs gaps, a shared value, a negative one and two names
 * that differ in case into one list, while Lid covers an unsigned byte inside a struct. The tests
 * go from the table to text, then from text back to values, and end with a list that can't be
 * read.
 */
#include "engine/objects/Enum.h"

#include <gtest/gtest.h>

namespace fruit {

// Entries without a value count on from the one before: Pear is 6 and Medlar 17.
ENGINE_ENUM(Fruit, int32_t,
            None = 0,  // comments and line breaks don't reach the table
            Apple = 5, Pear, Quince = 0x10, Medlar, pear = 30, Pome = 5, Rotten = -2, )

struct Basket {
  ENGINE_MEMBER_ENUM(Lid, uint8_t, Open, Closed = 255)
};

}  // namespace fruit

namespace {

using engine::EnumOf;
using engine::EnumTable;
using engine::FromText;
using engine::ToText;
using fruit::Fruit;
using Lid = fruit::Basket::Lid;

enum class Bare { One };
static_assert(engine::NamedEnum<Fruit> && engine::NamedEnum<Lid>);
static_assert(!engine::NamedEnum<Bare> && !engine::NamedEnum<int>);

std::string Join(std::span<const EnumTable::Entry> entries) {
  std::string text;
  for (const EnumTable::Entry& entry : entries) {
    text += std::string(entry.name) + " " + std::to_string(entry.value) + ", ";
  }
  return text;
}

TEST(Enum, TableHoldsTheCompilersValues) {
  const EnumTable& table = EnumOf<Fruit>();
  EXPECT_EQ(table.Name(), "Fruit");
  EXPECT_EQ(table.Size(), 4);
  EXPECT_TRUE(table.IsSigned());
  EXPECT_EQ(Join(table.Entries()),
            "None 0, Apple 5, Pear 6, Quince 16, Medlar 17, pear 30, Pome 5, Rotten -2, ");
  // Rotten is last, where -2 belongs when its bits are read as unsigned. Apple and Pome share 5
  // and keep their declared order.
  EXPECT_EQ(Join(table.InValueOrder()),
            "None 0, Apple 5, Pome 5, Pear 6, Quince 16, Medlar 17, pear 30, Rotten -2, ");
  EXPECT_EQ(ToText(Fruit::Pear), "Pear");
  EXPECT_EQ(ToText(Fruit::Medlar), "Medlar");
  EXPECT_EQ(ToText(Fruit::Rotten), "Rotten");
}

TEST(Enum, ToText) {
  EXPECT_EQ(ToText(Fruit::Pome), "Apple") << "the first name of a shared value";
  // A value without a name becomes its number.
  EXPECT_EQ(ToText(static_cast<Fruit>(7)), "7");
  EXPECT_EQ(ToText(static_cast<Fruit>(-1)), "-1");
  EXPECT_EQ(ToText(Lid::Closed), "Closed");
}

TEST(Enum, FromText) {
  EXPECT_EQ(FromText<Fruit>("Pome"), Fruit::Apple);
  EXPECT_EQ(FromText<Fruit>("pear"), Fruit::pear);
  EXPECT_EQ(FromText<Fruit>("pear", true), Fruit::Pear) << "of names that differ in case the first one";
  EXPECT_EQ(FromText<Fruit>("QUINCE", true), Fruit::Quince);
  EXPECT_EQ(FromText<Fruit>("-77"), static_cast<Fruit>(-77));
  EXPECT_EQ(FromText<Lid>("254"), static_cast<Lid>(254));
  // Without the flag case matters, a number must fill the whole text, and the last two lie one
  // beyond int32_t.
  for (const char* text : {"QUINCE", "", "Qui", "5 ", "5x", "2147483648", "-2147483649"}) {
    EXPECT_EQ(FromText<Fruit>(text), std::nullopt) << text;
  }
  for (const char* text : {"256", "-1"}) EXPECT_EQ(FromText<Lid>(text), std::nullopt) << text;
}

TEST(Enum, ListThatCannotBeReadIsRefused) {
  // An entry's value may not be an expression such as 1 + 1.
  EXPECT_THROW(EnumTable("Sum", 4, true, "One = 1, Two = 1 + 1"), std::logic_error);
}

}  // namespace
