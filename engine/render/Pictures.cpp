#include "engine/render/Pictures.h"

#include <bitset>
#include <condition_variable>
#include <cstring>
#include <deque>
#include <mutex>
#include <set>

#include "engine/core/Assets.h"
#include "engine/core/Log.h"
#include "engine/core/Workers.h"
#include "engine/render/Gl.h"
#include "engine/render/LargePicture.h"

namespace engine {

namespace {

constexpr int largestSmall = 272;  // pictures up to this size share textures: icons, badges, sprites
constexpr int sheetSize = 1088;    // 16 icons of 256: memory for it comes within a frame
constexpr int cell = 16;           // room on a sheet is given out in squares of this size
constexpr int margin = 8;          // the picture's edge goes on around it, also in the smaller copies
constexpr int cells = sheetSize / cell;

bool IsSmall(Vec2 size) { return std::max(size.x, size.y) <= largestSmall; }

// One texture with many small pictures.
class Sheet : public Texture {
  public:
    Sheet() {
        _size = Vec2(sheetSize);
        _filter = Filter::Scaled;
    }

    // Where the picture went, in cells, or none if there is no room. `levels` fill whole cells.
    std::optional<Box> Place(PictureLevels& levels, const std::function<PictureLevels()>& restore) {
        const int width = levels[0].width / cell, height = levels[0].height / cell;
        for (int y = 0; y + height <= cells; ++y)
            for (int x = 0; x + width <= cells; ++x) {
                const int taken = FirstTaken(x, y, width, height);
                if (taken >= 0) {
                    x = taken;
                    continue;
                }
                Mark(x, y, width, height, true);
                _pieces.push_back({{{x, y}, {x + width, y + height}}, std::move(levels), restore});
                if (gl::HasContext() && !Renew()) Send(_pieces.back());
                return _pieces.back().place;
            }
        return {};
    }

    void Free(Box place) {
        Mark(int(place.min.x), int(place.min.y), int(place.Size().x), int(place.Size().y), false);
        std::erase_if(_pieces, [&](const Piece& piece) { return piece.place == place; });
    }

    unsigned Handle() const override {
        Renew();
        return _handle;
    }

  private:
    struct Piece {
        Box place;
        PictureLevels levels;  // until the graphics card has them
        std::function<PictureLevels()> restore;
    };

    // Sends everything if the graphics card has nothing.
    bool Renew() const {
        if (!Open()) return false;
        glTexStorage2D(GL_TEXTURE_2D, scaledLevels, GL_RGBA8, sheetSize, sheetSize);
        for (Piece& piece : _pieces) Send(piece);
        return true;
    }

    void Send(Piece& piece) const {
        PictureLevels levels = std::exchange(piece.levels, {});
        if (levels.empty()) levels = piece.restore();
        glBindTexture(GL_TEXTURE_2D, _handle);
        for (size_t i = 0; i < levels.size(); ++i)
            SendRows(i, int(piece.place.min.x) * cell >> i, int(piece.place.min.y) * cell >> i, levels[i], 0,
                     levels[i].height);
    }

    // The column of a taken cell in the way, or -1.
    int FirstTaken(int left, int bottom, int width, int height) const {
        for (int x = left + width - 1; x >= left; --x)
            for (int y = bottom; y < bottom + height; ++y)
                if (_taken[size_t(y * cells + x)]) return x;
        return -1;
    }

    void Mark(int left, int bottom, int width, int height, bool isTaken) {
        for (int y = bottom; y < bottom + height; ++y)
            for (int x = left; x < left + width; ++x) _taken[size_t(y * cells + x)] = isTaken;
    }

    std::bitset<size_t(cells) * cells> _taken;
    mutable std::vector<Piece> _pieces;
};

// Whole cells with the picture; its edge goes on around it.
Image WithMargin(const Image& image) {
    const auto whole = [](int length) { return (length + 2 * margin + cell - 1) / cell * cell; };
    Image wide(whole(image.width), whole(image.height));
    for (int y = 0; y < wide.height; ++y) {
        const int from = std::clamp(y - margin, 0, image.height - 1);
        for (int x = 0; x < margin; ++x) std::memcpy(wide.At(x, y), image.At(0, from), 4);
        std::memcpy(wide.At(margin, y), image.At(0, from), size_t(image.width) * 4);
        for (int x = margin + image.width; x < wide.width; ++x)
            std::memcpy(wide.At(x, y), image.At(image.width - 1, from), 4);
    }
    return wide;
}

PictureLevels Prepare(Image image) {
    const bool isSmall = IsSmall({image.width, image.height});
    return MakeLevels(isSmall ? WithMargin(image) : std::move(image), Filter::Scaled);
}

// A decoded picture on its way to the graphics card.
struct Arrival {
    std::string address;
    std::weak_ptr<Sprite> sprite;
    int missingSince = 0;  // the generation of assets that lacks it
    Vec2 size{0};
    PictureLevels levels;
    TexturePtr texture;  // of a large one
};

// What workers hand over. Never destroyed: a worker may still be busy when the program ends.
struct Arrivals {
    std::mutex mutex;
    std::condition_variable changed;
    std::deque<Arrival> list;
    std::shared_ptr<Sheet> sheet;  // the next one, with its memory
    bool isSheetComing = false;
    int pending = 0;  // asked for and not yet handed on by Update
};
Arrivals& arrivals = *new Arrivals;

auto& sheets = *new std::vector<std::shared_ptr<Sheet>>;
auto& loaded = *new std::map<std::string, std::weak_ptr<Sprite>, std::less<>>;
auto& recent = *new std::vector<SpritePtr>;                    // those asked for last are at the end
auto& missing = *new std::map<std::string, int, std::less<>>;  // since which generation of assets
auto& next = *new std::optional<Arrival>;                      // the graphics card has a part of it

// Over a solid picture of the same size. False if it has another one.
bool Lay(const Image& above, Image& below) {
    if (above.width != below.width || above.height != below.height) return false;
    for (size_t i = 0; i < above.pixels.size(); i += 4) {
        const int alpha = above.pixels[i + 3];
        for (size_t part = i; part < i + 3; ++part)
            below.pixels[part] = uint8_t((above.pixels[part] * alpha + below.pixels[part] * (255 - alpha) + 127) / 255);
    }
    return true;
}

std::optional<Image> Decode(const std::string& address) {
    constexpr std::string_view over = " + ";
    if (const size_t end = address.rfind(over); end != address.npos) {
        std::optional<Image> below = Decode(address.substr(0, end));
        const std::optional<Image> above = Decode(address.substr(end + over.size()));
        if (below && above && !Lay(*above, *below))
            LogWarning("The pictures ", address, " aren't equally large; only the first is shown");
        return below;
    }
    std::string fault = "missing";
    for (const char* ending : {".png", ".jpg"})
        if (auto file = ReadAsset(address + ending)) {
            if (auto image = Image::Decode(*file, &fault)) return image;
        }
    static auto& reported = *new std::set<std::string>;
    std::lock_guard lock(arrivals.mutex);
    if (reported.insert(address).second)
        LogWarning("The picture ", address, " is ", fault, "; a plain one is shown instead");
    return {};
}

constexpr const char* standInAddress = "pictures/missing";

// The same picture for a place that is made for it, though there may be another one by now.
PictureLevels Again(const std::string& address, Vec2 size) {
    std::optional<Image> image = Decode(address);
    const bool fits = image && Vec2(image->width, image->height) == size;
    return Prepare(fits ? std::move(*image) : Image(int(size.x), int(size.y)));
}

// Has the next sheet made. From the main thread.
void OrderSheet() {
    {
        std::lock_guard lock(arrivals.mutex);
        if (arrivals.sheet || std::exchange(arrivals.isSheetComing, true)) return;
    }
    Workers::Run([] {
        auto sheet = std::make_shared<Sheet>();
        gl::Beside([&] { sheet->Handle(); });
        std::lock_guard lock(arrivals.mutex);
        arrivals.sheet = std::move(sheet);
        arrivals.isSheetComing = false;
        arrivals.changed.notify_one();
    });
}

// False if it is still being made.
bool AddSheet() {
    std::shared_ptr<Sheet> sheet;
    {
        std::lock_guard lock(arrivals.mutex);
        sheet = std::exchange(arrivals.sheet, nullptr);
    }
    OrderSheet();
    if (!sheet) return false;
    sheets.push_back(std::move(sheet));
    return true;
}

}  // namespace

Sprite::Sprite(TexturePtr source) : texture(std::move(source)), size(texture ? texture->Size() : Vec2(0)) {}

Sprite::~Sprite() {
    if (_shelf != Box()) static_cast<Sheet&>(*texture).Free(_shelf);
}

// Holds on to the pictures asked for last, so that a screen entered again shows them at once.
SpritePtr Pictures::Keep(std::shared_ptr<Sprite> sprite) {
    constexpr float mostPixels = 16e6f;  // 64 MB
    if (!recent.empty() && recent.back() == sprite) return sprite;
    std::erase(recent, sprite);
    recent.push_back(sprite);
    float pixels = 0;
    for (size_t i = recent.size(); i-- > 0;) {
        pixels += recent[i]->size.x * recent[i]->size.y;
        if (pixels <= mostPixels) continue;
        recent.erase(recent.begin(), recent.begin() + long(i) + 1);
        break;
    }
    return sprite;
}

SpritePtr Pictures::Load(std::string_view address) {
    if (const auto found = loaded.find(address); found != loaded.end())
        if (auto sprite = found->second.lock()) return Keep(std::move(sprite));
    if (const auto found = missing.find(address);
        found != missing.end() && found->second == AssetGeneration() && address != standInAddress)
        return Load(standInAddress);
    const auto sprite = std::make_shared<Sprite>();
    std::string name(address);
    loaded[name] = sprite;
    {
        std::lock_guard lock(arrivals.mutex);
        ++arrivals.pending;
    }
    // The worker holds no reference to the sprite: its end must come on the main thread.
    Workers::Run([name = std::move(name), weak = std::weak_ptr(sprite)]() mutable {
        Arrival arrival{.address = name, .sprite = std::move(weak)};
        const int generation = AssetGeneration();
        std::optional<Image> image = Decode(name);
        if (!image) arrival.missingSince = generation, image = Decode(standInAddress);
        if (!image) image = Image(64, 64);  // clear: before the first download there is no stand-in either
        arrival.size = {image->width, image->height};
        arrival.levels = Prepare(std::move(*image));
        if (!IsSmall(arrival.size)) {
            arrival.texture = std::make_shared<LargePicture>(std::move(arrival.levels));
            arrival.texture->_restore = [name, size = arrival.size] { return Again(name, size); };
            gl::Beside([&] { arrival.texture->Handle(); });
        }
        std::lock_guard lock(arrivals.mutex);
        arrivals.list.push_back(std::move(arrival));
        arrivals.changed.notify_one();
    });
    return Keep(sprite);
}

void Pictures::Forget() {
    recent.clear();
    loaded.clear();
}

// Gives the picture to its sprite once the graphics card has it. False if that takes another frame.
bool Pictures::Deliver(Sprite& sprite, int& budget) {
    if (next->texture) {
        if (gl::HasContext() && !next->texture->Send(budget)) return false;
        sprite.texture = next->texture;
    } else {
        const std::function restore = [address = next->address, size = next->size] { return Again(address, size); };
        std::optional<Box> place;
        TexturePtr texture;
        for (size_t i = 0; !place; ++i) {
            if (i == sheets.size() && !AddSheet()) return false;
            place = sheets[i]->Place(next->levels, restore);
            texture = sheets[i];
        }
        sprite.texture = std::move(texture);
        sprite._shelf = *place;
        const Vec2 corner = place->min * float(cell) + float(margin);
        sprite.uv = {corner / float(sheetSize), (corner + next->size) / float(sheetSize)};
        budget -= int(next->size.x * next->size.y);
    }
    sprite.size = next->size;
    sprite._isMissing = next->missingSince || next->address == standInAddress;
    return true;
}

int Pictures::Update(int budget) {
    int count = 0;
    while (budget > 0) {
        if (!next) {
            std::lock_guard lock(arrivals.mutex);
            if (arrivals.list.empty()) break;
            next = std::move(arrivals.list.front());
            arrivals.list.pop_front();
        }
        if (const auto sprite = next->sprite.lock()) {
            if (!Deliver(*sprite, budget)) break;
            if (next->missingSince) {
                missing[next->address] = next->missingSince;
                loaded.erase(next->address);
            }
            ++count;
        }
        next.reset();
        std::lock_guard lock(arrivals.mutex);
        --arrivals.pending;
    }
    return count;
}

void Pictures::Finish() {
    for (Update(INT32_MAX); IsLoading(); Update(INT32_MAX)) {
        std::unique_lock lock(arrivals.mutex);
        arrivals.changed.wait(lock, [] { return next ? arrivals.sheet != nullptr : !arrivals.list.empty(); });
    }
}

bool Pictures::IsLoading() {
    std::lock_guard lock(arrivals.mutex);
    return arrivals.pending > 0;
}

}  // namespace engine
