/*
 * Tests the device's id, language, web addresses, vibrations and quality, and then the hashing,
 * Base64 and block cipher in the files code. The id is tested across several clients that share
 * one data folder, and the ciphers against known results and by reading back what they wrote. Much
 * of it concerns damaged or malformed input, which has to be refused or repaired rather than used.
 */
#include "engine/device/Device.h"

#include "engine/device/Mishaps.h"
#include "engine/files/Crypto.h"
#include "engine/files/FileSystem.h"
#include "engine/files/Rijndael256.h"
#include "tests/support/ContentFolder.h"
#include "tests/support/ExpectedError.h"

namespace engine {
namespace {

using testing::ElementsAre;

TEST(Device, HasAnIdThatLasts) {
  ContentFolder folder;
  ClientSettings settings;
  settings.dataFolder = folder.Path();
  // A new client each time, so an id that stays equal must have come from the folder.
  const auto id = [&] { return Client(settings).Of<Device>().Id(); };
  const std::string first = id();
  EXPECT_EQ(first.size(), 32);
  EXPECT_EQ(id(), first);
  ExpectedError damage("device.id.broken", 2);
  folder.Write("device.id", "../../etc");
  // The damaged text is not taken as an id; the first one comes back from the second copy.
  EXPECT_EQ(id(), first);

  // Without its second copy it is lost, and the player is told.
  folder.Write("device.id", "../../etc");
  FileSystem::Delete(folder.Path() + "/device.journal");
  // With both copies unusable a new id of the usual length is made.
  Client bereft(settings);
  EXPECT_EQ(bereft.Of<Device>().Id().size(), 32);
  EXPECT_TRUE(bereft.Of<Mishaps>().Has(Mishap::AccountLost));
  // Two clients without a folder are two devices.
  EXPECT_NE(Client().Of<Device>().Id(), Client().Of<Device>().Id());
}

TEST(Device, KnowsTheLanguageOfALocale) {
  // Both "_" and "-" may separate the region. Chinese depends on what follows it, while an unknown
  // language gets 42, and "C" and an empty locale get the same 10 as English.
  const std::pair<const char*, int32_t> cases[] = {
      {"en_US.UTF-8", 10}, {"ru_RU", 30},   {"nb_NO", 26}, {"hr", 31},        {"vi_VN", 39},   {"zh_CN", 40},
      {"zh_TW", 41},       {"zh-Hant", 41}, {"zh", 6},     {"tlh_Qonos", 42}, {"C.UTF-8", 10}, {"", 10},
  };
  for (const auto& [locale, language] : cases) EXPECT_EQ(Device::LanguageOf(locale), language) << locale;
}

TEST(Device, OpensOnlyPagesOfTheWeb) {
  Client client;
  auto& device = client.Of<Device>();
  LogRecorder log;
  // Characters that mean something to a shell are passed on unchanged as part of the address.
  EXPECT_TRUE(device.OpenAddress("https://example.com/shop?id=1&b=$(x)"));
  EXPECT_TRUE(device.OpenAddress("HTTP://example.com"));
  for (const char* address :
       {"", "file:///etc/passwd", "javascript:alert(1)", "--help", "https:/x", "http://a b", "http://a\n"}) {
    EXPECT_FALSE(device.OpenAddress(address)) << address;
  }
  EXPECT_THAT(device.OpenedAddresses(),
              ElementsAre("https://example.com/shop?id=1&b=$(x)", "HTTP://example.com"));
  // One message for each of the seven refused addresses.
  EXPECT_EQ(log.Count("no address of a web page"), 7);
}

TEST(Device, NotesVibrations) {
  Client client;
  auto& device = client.Of<Device>();
  for (int i = 0; i < 150; i++) device.Vibrate(i);
  device.Vibrate({10, 20}, 0);
  // 151 vibrations were asked for and the latest 100 are kept. So index 98 holds the last plain
  // one, 149, stored as a pattern that starts with a 0.
  ASSERT_EQ(device.Vibrations().size(), 100);
  EXPECT_THAT(device.Vibrations()[98].pattern, ElementsAre(0, 149));
  EXPECT_THAT(device.Vibrations()[99].pattern, ElementsAre(10, 20));
  EXPECT_EQ(device.Vibrations()[99].repeat, 0);
}

TEST(Device, ClampsItsQuality) {
  Client client;
  auto& device = client.Of<Device>();
  device.SetQuality(7);
  EXPECT_EQ(device.Quality(), 1);
  device.SetQuality(-1);
  EXPECT_EQ(device.Quality(), 0);
}

TEST(Crypto, HashesAndDerivesKeys) {
  EXPECT_EQ(Crypto::ToHex(Crypto::Md5("")), "d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(Crypto::ToHex(Crypto::Md5("message digest")), "f96b697d7cb7938d525a2f31aaf161d0");
  // From RFC 6070.
  EXPECT_EQ(Crypto::ToHex(Crypto::DeriveKey("password", "salt", 4096, 20)),
            "4b007901b765489abead49d926f721d065a429c1");
  // The lengths are given because a plain C string would end at the zero inside it.
  EXPECT_EQ(
      Crypto::ToHex(Crypto::DeriveKey(std::string("pass\0word", 9), std::string("sa\0lt", 5), 4096, 16)),
      "56fa6aa75548099dcc37d7f03425e0c3");
  EXPECT_EQ(Crypto::RandomBytes(32).size(), 32);
  EXPECT_NE(Crypto::RandomBytes(32), Crypto::RandomBytes(32));
}

TEST(Crypto, ReadsTheBase64ThatItWrites) {
  const std::pair<std::string, std::string> cases[] = {
      {"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {std::string("\0\xff\0", 3), "AP8A"}};
  for (const auto& [bytes, text] : cases) {
    EXPECT_EQ(Crypto::ToBase64(bytes), text);
    EXPECT_EQ(Crypto::FromBase64(text), bytes);
  }
  // Missing or surplus padding, text after the padding, white space and the "-" of the URL
  // alphabet are all refused. The answer is nullopt, unlike the empty string that an empty text
  // gives.
  for (const char* wrong : {"Zg", "Zg=", "Z===", "====", "Zg==Zg==", " Zm9", "Zm9v\n", "Zm9-"}) {
    EXPECT_EQ(Crypto::FromBase64(wrong), std::nullopt) << wrong;
  }
}

TEST(Rijndael256, EnciphersAndDeciphers) {
  const auto bytes = [](std::string_view hex) {
    std::string result;
    for (size_t i = 0; i < hex.size(); i += 2) {
      result += static_cast<char>(std::stoi(std::string(hex.substr(i, 2)), nullptr, 16));
    }
    return result;
  };
  const Rijndael256 cipher(bytes("2b7e151628aed2a6abf7158809cf4f3c762e7160f38b4da56a784d9045190cfe"));
  const std::string zeros(32, '\0');
  std::string text = bytes("3243f6a8885a308d313198a2e03707344a4093822299f31d0082efa98ec4e6c8");
  // Makes the text two blocks of 32 bytes long, so that the second shows the chaining.
  for (char i = 0; i < 32; i++) text += i;
  // A published block, and the one chained to it as another library gives it.
  const std::string enciphered = cipher.Encrypt(text, zeros);
  // Only the first 64 bytes are compared, as a further block of padding follows them.
  EXPECT_EQ(Crypto::ToHex(enciphered.substr(0, 64)),
            "a49406115dfb30a40418aafa4869b7c6a886ff31602a7dd19c889dc64f7e4e7a"
            "4caa1b6d399a917d212b9b783a7f816e33ff14d128b5e519dcd2419b9cb6ab33");

  for (size_t length : {0, 1, 31, 32, 33, 64}) {
    const std::string part = text.substr(0, length);
    const std::string secret = cipher.Encrypt(part, text.substr(0, 32));
    // There is always padding, so a full block grows by another: 31 bytes become 32, but 32 become
    // 64.
    EXPECT_EQ(secret.size(), length / 32 * 32 + 32);
    EXPECT_EQ(cipher.Decrypt(secret, text.substr(0, 32)), part);
  }
  // The wrong key, a length that is no multiple of the block, no text, a missing initial vector
  // and a short key each throw.
  EXPECT_ANY_THROW(Rijndael256(zeros).Decrypt(enciphered, zeros));
  EXPECT_ANY_THROW(cipher.Decrypt(enciphered.substr(1), zeros));
  EXPECT_ANY_THROW(cipher.Decrypt("", zeros));
  EXPECT_ANY_THROW(cipher.Decrypt(enciphered, ""));
  EXPECT_ANY_THROW(Rijndael256("short"));
}

}  // namespace
}  // namespace engine
