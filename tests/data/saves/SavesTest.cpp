/*
 * Exercises saved parameters from the static Get and Set down to the preferences beneath them, and
 * the variant that keeps them in one file. Parameters can be chained, and the chain yields the key
 * under which its last value is stored. Several tests write through one object and read through a
 * fresh one or straight from the preferences, so that a value remembered in memory can't pass for
 * a stored one.
 */
#include "data/saves/Saves.h"

#include <gmock/gmock.h>

#include "data/saves/JSONSaves.h"
#include "data/saves/SaveFloat.h"
#include "data/saves/SaveInt.h"
#include "data/saves/SaveString.h"
#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "tests/support/TemporaryFolder.h"

namespace Morvik {
namespace {

using engine::Client;
using engine::Preferences;
using testing::ElementsAre;

class SavesTest : public testing::Test {
 protected:
  // Must stay declared before folder, whose initializer asks it for the path.
  engine::TemporaryFolder temporary;
  const std::string folder = temporary.Path();
};

// The inner block destroys the first client before the second opens the same folder, so what is
// read afterwards has come from disk.
TEST_F(SavesTest, OutliveTheClient) {
  {
    Client client({.dataFolder = folder});
    EXPECT_EQ(Saves::Get(SaveKey::Skin, 7), 7);
    Saves::Set(SaveKey::Skin, 3);
    Saves::Set(SaveKey::Login, "Anna");
    Saves::Set(SaveKey::Credits, 2.5f);
    EXPECT_EQ(Saves::Get(SaveKey::Skin, 9), 3);
  }
  Client client({.dataFolder = folder});
  EXPECT_EQ(Saves::Get(SaveKey::Skin, 7), 3);
  EXPECT_EQ(Saves::Get(SaveKey::Login, ""), "Anna");
  EXPECT_EQ(Saves::Get(SaveKey::Credits, 0.f), 2.5f);
  EXPECT_EQ(client.Of<Preferences>().GetInt("_Skin"), 3);
}

// Builds a chain of two links: the id becomes part of the key, and the value belongs to the last
// link.
SaveParameter* Option(int32_t id, float value) {
  auto* option = New<SaveInt>(SaveKey::ItemOption, id);
  option->SetDepth(New<SaveFloat>(SaveKey::OptionValue, value));
  return option;
}

TEST_F(SavesTest, ChainsMakeTheKey) {
  Client client;
  SaveParameter* option = Option(5, 0.5f);
  option->Save();
  EXPECT_EQ(client.Of<Preferences>().GetFloat("_ItemOption_5_OptionValue"), 0.5f);
  // A new chain with the same id finds the stored 0.5 instead of its own 0. Id 6 was not saved, so
  // the next one falls back to the 0.25 it was made with.
  EXPECT_EQ(Option(5, 0)->Load(), Value(0.5f));
  EXPECT_EQ(Option(6, 0.25f)->Load(), Value(0.25f));

  // The key is fixed by its first use.
  option->Set(9);
  EXPECT_EQ(option->KeyString(), "_ItemOption_5_OptionValue");

  // A link that has another one below it adds its name and value to the key, the last link just
  // its name. The float 5 is written without decimals.
  auto* real = New<SaveFloat>(SaveKey::Slot, 5.f);
  real->SetDepth(New<SaveFloat>(SaveKey::Weapon, 1.f));
  EXPECT_EQ(real->KeyString(), "_Slot_5_Weapon");

  client.Of<engine::Device>().isEditor = true;
  // The prefix is tested on a new parameter because the older ones have already fixed their keys.
  EXPECT_EQ(New<SaveInt>(SaveKey::Skin, 1)->KeyString(), "ED__Skin");
}

TEST_F(SavesTest, AreWrittenAndReadAllAtOnce) {
  Client client;
  auto& preferences = client.Of<Preferences>();
  auto* login = New<SaveString>(SaveKey::Login, "Anna");
  Saves::Instance()->AddParameter(Option(5, 0.5f));
  Saves::Instance()->AddParameter(login);
  Saves::Instance()->Save();
  EXPECT_EQ(preferences.GetFloat("_ItemOption_5_OptionValue"), 0.5f);
  EXPECT_EQ(preferences.GetText("_Login"), "Anna");
  // Changed behind the parameter's back, so that Berta can reach it only through Load.
  preferences.SetText("_Login", "Berta");
  Saves::Instance()->Load();
  EXPECT_EQ(login->Value(), Value("Berta"));
  // The chain is found under its full key, and its Value is that of the last link, 0.5, not the id
  // 5.
  EXPECT_EQ(Saves::Instance()->TryGetValue("_ItemOption_5_OptionValue")->Value(), Value(0.5f));
}

TEST_F(SavesTest, ReportOtherTypes) {
  Client client;
  engine::LogRecorder log;
  Saves::Set(SaveKey::Skin, 3);
  // Skin holds an int, so the question for a float gets the default back, and the refused Set
  // after it leaves 3 in place. The log lists the three complaints in the order of the calls.
  EXPECT_EQ(Saves::Get(SaveKey::Skin, 1.5f), 1.5f);
  Saves::Set(SaveKey::Skin, 2.5f);
  Saves::Set(SaveKey::Unit, true);
  EXPECT_EQ(Saves::Get(SaveKey::Skin, 0), 3);
  EXPECT_THAT(log.Texts(), ElementsAre("Error: Skin is kept as int32, not as float",
                                       "Error: _Skin can't hold a value of type float",
                                       "Error: Unit can't keep a value of type bool"));
}

TEST_F(SavesTest, CanStandInOneFile) {
  Client client({.dataFolder = folder});
  JSONSaves saves;
  saves.AddParameter(Option(5, 0.5f));
  saves.AddParameter(New<SaveString>(SaveKey::Login, "Anna"));
  saves.Save();
  // Starts without parameters, so Load has to rebuild the chain and its key from the file alone.
  JSONSaves loaded;
  loaded.Load();
  // An assertion rather than an expectation, because the next line follows the pointer found under
  // this key.
  ASSERT_TRUE(loaded.Contains("_ItemOption_5_OptionValue"));
  EXPECT_EQ(loaded.TryGetValue("_ItemOption_5_OptionValue")->Value(), Value(0.5f));
  EXPECT_EQ(loaded.TryGetValue("_Login")->Value(), Value("Anna"));
}

}  // namespace
}  // namespace Morvik
