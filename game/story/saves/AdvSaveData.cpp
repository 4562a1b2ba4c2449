#include "game/story/saves/AdvSaveData.h"

#include "engine/data/Format.h"
#include "game/AppLog.h"
#include "game/story/sheets/RecordVersion.h"

namespace game {

namespace {

using namespace std::chrono;

// Of the clock on the wall, since the year 1.
using Ticks = duration<int64_t, std::ratio<1, 10'000'000>>;
constexpr sys_days firstDay = year(1) / 1 / 1, lastDay = year(9999) / 12 / 31;

int64_t ToTicks(const DateTime& date) { return Ticks(date.Shown() - firstDay).count(); }

DateTime FromTicks(int64_t ticks) {
    if (ticks < 0 || Ticks(ticks) > lastDay - firstDay) throw BinaryError("the date of a save is none");
    const auto shown = firstDay + floor<seconds>(Ticks(ticks));
    const auto day = floor<days>(shown);
    const year_month_day date(day);
    const hh_mm_ss time(shown - day);
    return DateTime::Local(int(date.year()), int(unsigned(date.month())), int(unsigned(date.day())),
                           int(time.hours().count()), int(time.minutes().count()), int(time.seconds().count()));
}

}  // namespace

std::string AdvSaveData::DateText() const { return *Format("{0:yyyy/MM/dd H:mm:ss}", _date.ToLocal()); }

void AdvSaveData::Clear() {
    _buffer.Clear();
    _texture.reset();
    _title.clear();
}

void AdvSaveData::CopyFromAutoSave(const AdvSaveData& autoSave, std::shared_ptr<const Image> texture) {
    _buffer = autoSave._buffer;
    _title = autoSave._title;
    _date = DateTime::Now();
    _texture = std::move(texture);
}

void AdvSaveData::WriteGameData(std::span<IAdvSaveParticipant* const> participants, std::string title) {
    _buffer.StoreAll(participants);
    _title = std::move(title);
    _date = DateTime::Now();
    _texture.reset();
}

void AdvSaveData::Write(BinaryWriter& writer) {
    _date = DateTime::Now();
    writer.WriteInt(MagicID);
    writer.WriteInt(Version);
    writer.WriteLong(ToTicks(_date));
    writer.WriteBytes(_texture ? _texture->EncodePng() : "");
    writer.WriteText(_title);
    _buffer.Write(writer);
}

void AdvSaveData::Read(BinaryReader& reader) {
    Clear();
    if (reader.ReadInt() != MagicID) throw BinaryError("Read File Id Error");
    ReadVersion(reader, std::numeric_limits<int32_t>::max(), Version);
    const DateTime date = FromTicks(reader.ReadLong());
    const std::string_view picture = reader.ReadBytes();
    std::string title = reader.ReadText();
    _buffer.Read(reader);
    _date = date;
    _title = std::move(title);
    if (picture.empty()) return;
    if (auto image = Image::Decode(picture)) _texture = std::make_shared<const Image>(std::move(*image));
    else AppLog::Error("The picture of the save ", _path, " can't be read");
}

}  // namespace game
