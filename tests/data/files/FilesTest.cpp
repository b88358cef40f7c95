/*
 * Checks how the game's data is written to disk and read back: whole dictionaries by file type,
 * single records by bundle type and name, and encrypted text. Each test writes under its client's
 * data folder or works purely in memory. Failures that are expected to be logged are announced
 * beforehand with an ExpectedError, which names a part of the message. Bad input mostly ends in an
 * error line and a null result, whereas decryption and wrong casts throw.
 */
#include "data/files/Files.h"

#include "data/files/EncStr.h"
#include "data/files/JsonParcer.h"
#include "data/references/AssetBundleType.h"
#include "engine/content/Resources.h"
#include "engine/files/Crypto.h"
#include "tests/data/Player.h"

namespace Morvik {

namespace {

using engine::Crypto;
using engine::ExpectedError;
using engine::FileSystem;

TEST(Files, TheTemplateWorksWithoutAScene) {
  // Declared before the client, so the folder is still there when the client is destroyed.
  engine::TemporaryFolder folder;
  engine::Client client({.dataFolder = folder.Path()});
  auto* files = engine::Resources::Load<Files>("SystemInstantiator/Files");
  EXPECT_EQ(files->GetFromFile(ReferenceType::Longs), nullptr);
  auto* written = New<Dictionary>(Dictionary{{"whole", 1}, {"real", 1.f}});
  EXPECT_TRUE(files->PutIntoFile(ReferenceType::Longs, written));
  // Writing null succeeds and leaves a file: further down it exists, yet reads as null.
  EXPECT_TRUE(files->PutIntoFile(FileType::Debug, nullptr));
  Dictionary* read = files->GetFromFile(ReferenceType::Longs);
  // Reading builds a new dictionary from the text, so changes to the written one cannot leak into
  // it.
  EXPECT_NE(read, written);
  EXPECT_EQ(read->Get<int64_t>("whole"), 1);
  EXPECT_EQ(read->Get<double>("real"), 1);

  folder.Write("longs.json", "{}");
  files->Clear();
  EXPECT_FALSE(FileSystem::Exists(folder.Path() + "/longs.json"));
  EXPECT_EQ(files->GetFromFile(ReferenceType::Longs), nullptr);
  // Clear removed the Longs file but must leave the Debug file in place.
  EXPECT_TRUE(files->Exists(FileType::Debug));
  EXPECT_EQ(files->GetFromFile(FileType::Debug), nullptr);

  ExpectedError error("File ref type 'Prices' does not exist!");
  EXPECT_FALSE(files->PutIntoFile(ReferenceType::Prices, written));
}

TEST(JsonHelper, ReportsWhatItCannotRead) {
  engine::Client client;
  // This is valid JSON, so the null result comes without an error.
  EXPECT_EQ(JsonHelper::FromJSON("null"), nullptr);
  // Empty text, a list at the top, and nesting so deep that a parser recursing without a limit
  // could exhaust its stack.
  for (const std::string& text : {std::string(), std::string("[1]"), std::string(100'000, '[')}) {
    ExpectedError error("JSON");
    EXPECT_EQ(JsonHelper::FromJSON(text), nullptr);
  }
  Dictionary* tree = JsonHelper::FromJSON(R"({"a": {"n": 1, "none": null}})");
  // The last key leads to a number, not a dictionary, and that throws instead of returning null.
  EXPECT_THROW(JsonHelper::GetByKeys(tree, {"a", "n"}), engine::InvalidCast);
  ExpectedError error("Key not found: 'a -> b -> '");
  // A missing key is reported with the path walked so far, and the dictionary reached until then,
  // here a, is returned.
  EXPECT_EQ(JsonHelper::GetString(JsonHelper::GetByKeys(tree, {"a", "b"})), "n: 1; none: NULL; ");
  EXPECT_EQ(JsonHelper::ToJSON(engine::Map<int32_t, std::string>{{1, "a"}}),
            JsonHelper::ToJSON(New<Dictionary>(Dictionary{{"1", "a"}})));
}

TEST(JsonParcer, KeepsRecordsWithinTheirFolder) {
  TestClient client;
  auto* parcer = client.Make(R"({"JsonParcer": {"debug": false}})")->Get<JsonParcer>();
  parcer->SaveData(New<Clamper>(1.f, 2.f, 3.f), AssetBundleType::Weapons, "Rifle");
  EXPECT_TRUE(
      FileSystem::Exists(client.settings.dataFolder + "/assetbundles/Weapons/json/weapons/Rifle.json"));
  EXPECT_EQ(parcer->GetData<Clamper>(AssetBundleType::Weapons, "Rifle")->current, 2);

  // A name must not climb out of its folder, add a level with either slash, or be empty. The count
  // of 2 covers one error from saving and one from loading.
  for (const char* name : {"../weapons/Rifle", "a/b", "a\\b", "..", ""}) {
    ExpectedError error("is no name for a file", 2);
    parcer->SaveData(Clamper::Zero(), AssetBundleType::Weapons, name);
    EXPECT_EQ(parcer->GetData<Clamper>(AssetBundleType::Weapons, name), nullptr);
  }
  ExpectedError error("DOES NOT EXIST!");
  EXPECT_EQ(parcer->GetData<Clamper>(AssetBundleType::PickUps, "Rifle"), nullptr);
}

TEST(EncStr, KeepsItsFormat) {
  std::string bytes(64, 0);
  std::iota(bytes.begin(), bytes.end(), 0);
  // A fixed text guards the stored format: 64 leading bytes, then the encrypted part. A round trip
  // alone would still pass if both directions changed together.
  const std::string known =
      Crypto::ToBase64(bytes + *Crypto::FromBase64("D/d6xp4LTgnPPt2KZn2zkq4FkGyBh3nkZ+jtBa0VYxc="));
  EXPECT_EQ(EncStr::Decrypt(known, "pass"), "abc");
  for (const char* text : {"", "Привет, мир! Это длиннее одного блока"}) {
    EXPECT_EQ(EncStr::Decrypt(EncStr::Encrypt(text, "pass"), "pass"), text);
    // The same text and password must give a different result each time.
    EXPECT_NE(EncStr::Encrypt(text, "pass"), EncStr::Encrypt(text, "pass"));
  }
  EXPECT_ANY_THROW(EncStr::Decrypt(known, "other"));
  // In turn: no Base64, too short for the 64 leading bytes, those bytes with nothing after them,
  // and 75 bytes, which leave 11 of the 32 encrypted ones.
  for (const std::string& text :
       {std::string("!"), known.substr(0, 40), Crypto::ToBase64(bytes), known.substr(0, 100)}) {
    EXPECT_ANY_THROW(EncStr::Decrypt(text, "pass")) << text;
  }
}

}  // namespace

}  // namespace Morvik
