// A megabyte of saved state written and read, beside a well-known JSON library that does the same with the same
// structs.
#include <benchmark/benchmark.h>
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

#include "engine/data/Record.h"

namespace Tovalen {
namespace {

struct StatData {
  ObscuredDouble Attack, Health;
  ObscuredFloat CritRate;
  ObscuredInt Level = 1;
  FIELDS(StatData, Attack, Health, CritRate, Level)
};

struct ItemData {
  std::string Key;
  std::string Name;
  ObscuredLong Amount = 1;
  bool IsNew = false;
  std::vector<int> Options;
  Dic<std::string, StatData> StatDic;
  FIELDS(ItemData, Key, Name, Amount, IsNew, Options, StatDic)
};

struct PlayerData {
  int Version = 0;
  Dic<std::string, ItemData> ItemDic;
  FIELDS(PlayerData, Version, ItemDic)
};

PlayerData MakePlayer() {
  PlayerData player{.Version = 7};
  for (int i = 0; i < 3200; ++i) {
    ItemData& item = player.ItemDic["Item_Sword_" + std::to_string(i)];
    item = {.Key = "Item_Sword_" + std::to_string(i),
            .Name = "여명의 검",
            .Amount = 1'000'000'007LL * i,
            .IsNew = i % 3 == 0};
    item.Options = {i, i * 7, 12};
    for (const char* key : {"Stat_Base", "Stat_Bonus"}) item.StatDic[key] = {i * 1.07, i * 12.0, i * 0.013f, i % 100};
  }
  return player;
}

std::string PeerWrite(const PlayerData& player) {
  rapidjson::StringBuffer buffer;
  rapidjson::Writer<rapidjson::StringBuffer> writer(buffer);
  const auto text = [&](const std::string& value) { writer.String(value.data(), static_cast<unsigned>(value.size())); };
  writer.StartObject();
  writer.Key("Version");
  writer.Int(player.Version);
  writer.Key("ItemDic");
  writer.StartObject();
  for (const auto& [key, item] : player.ItemDic) {
    text(key);
    writer.StartObject();
    writer.Key("Key");
    text(item.Key);
    writer.Key("Name");
    text(item.Name);
    writer.Key("Amount");
    writer.Int64(item.Amount);
    writer.Key("IsNew");
    writer.Bool(item.IsNew);
    writer.Key("Options");
    writer.StartArray();
    for (const int option : item.Options) writer.Int(option);
    writer.EndArray();
    writer.Key("StatDic");
    writer.StartObject();
    for (const auto& [statKey, stat] : item.StatDic) {
      text(statKey);
      writer.StartObject();
      writer.Key("Attack");
      writer.Double(stat.Attack);
      writer.Key("Health");
      writer.Double(stat.Health);
      writer.Key("CritRate");
      writer.Double(stat.CritRate);
      writer.Key("Level");
      writer.Int(stat.Level);
      writer.EndObject();
    }
    writer.EndObject();
    writer.EndObject();
  }
  writer.EndObject();
  writer.EndObject();
  return {buffer.GetString(), buffer.GetSize()};
}

PlayerData PeerRead(const std::string& json) {
  const auto text = [](const rapidjson::Value& value) {
    return std::string_view(value.GetString(), value.GetStringLength());
  };
  rapidjson::Document document;
  document.Parse<rapidjson::kParseFullPrecisionFlag>(json.data(), json.size());
  PlayerData player;
  player.Version = document["Version"].GetInt();
  for (const auto& row : document["ItemDic"].GetObject()) {
    ItemData& item = player.ItemDic[text(row.name)];
    item.Key = text(row.value["Key"]);
    item.Name = text(row.value["Name"]);
    item.Amount = row.value["Amount"].GetInt64();
    item.IsNew = row.value["IsNew"].GetBool();
    for (const auto& option : row.value["Options"].GetArray()) item.Options.push_back(option.GetInt());
    for (const auto& statRow : row.value["StatDic"].GetObject()) {
      StatData& stat = item.StatDic[text(statRow.name)];
      stat.Attack = statRow.value["Attack"].GetDouble();
      stat.Health = statRow.value["Health"].GetDouble();
      stat.CritRate = statRow.value["CritRate"].GetFloat();
      stat.Level = statRow.value["Level"].GetInt();
    }
  }
  return player;
}

PlayerData Read(const std::string& json) {
  PlayerData player;
  FromJson(json, player);
  return player;
}

void WriteMegabyte(benchmark::State& state, std::string (*write)(const PlayerData&)) {
  const PlayerData player = MakePlayer();
  for (auto _ : state) benchmark::DoNotOptimize(write(player));
  state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(ToJson(player).size()));
}
BENCHMARK_CAPTURE(WriteMegabyte, Records, &ToJson<PlayerData>)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(WriteMegabyte, RapidJson, &PeerWrite)->Unit(benchmark::kMillisecond);

void ReadMegabyte(benchmark::State& state, PlayerData (*read)(const std::string&)) {
  const PlayerData player = MakePlayer();
  const std::string json = ToJson(player);
  if (!Equal(read(json), player)) return state.SkipWithError("what was read differs");
  for (auto _ : state) benchmark::DoNotOptimize(read(json));
  state.SetBytesProcessed(state.iterations() * static_cast<int64_t>(json.size()));
}
BENCHMARK_CAPTURE(ReadMegabyte, Records, &Read)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ReadMegabyte, RapidJson, &PeerRead)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Tovalen
