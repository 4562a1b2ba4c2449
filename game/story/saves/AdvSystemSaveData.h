// What persists across all stories of a player: pages that were read, choices taken, the gallery, and how the reader
// likes to read. One file for all episodes; a mark belongs to the episode in which it was set.
#pragma once

#include "engine/core/Container.h"
#include "game/story/files/FileIOManager.h"
#include "game/story/saves/IAdvSaveParticipant.h"

namespace game {

// The last page that was read, by label.
class AdvReadHistorySaveData : public IAdvSaveParticipant {
  public:
    // Whether that is new.
    bool AddReadPage(const std::string& label, int page);
    bool IsReadPage(std::string_view label, int page) const;

    std::string SaveKey() const override { return "AdvReadHistorySaveData"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

  private:
    std::map<std::string, int32_t, std::less<>> _readPages;
};

class AdvSelectedHistorySaveData : public IAdvSaveParticipant {
  public:
    // A choice with this key is never noted.
    static constexpr std::string_view KeyAlways = "Alaways";
    // With a key of its own it is known by that alone.
    struct Entry {
        std::string key, text, jumpLabel;
    };
    void AddSelection(Entry choice);
    bool Contains(const Entry& choice) const;

    std::string SaveKey() const override { return "AdvSelectedHistorySaveData"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

  private:
    std::vector<Entry> _entries;
};

class AdvGallerySaveData : public IAdvSaveParticipant {
  public:
    void AddSceneLabel(const std::string& label) { Add(_sceneLabels, label); }
    void AddCgLabel(const std::string& label) { Add(_cgLabels, label); }
    bool CheckSceneLabel(std::string_view label) const { return Has(_sceneLabels, label); }
    bool CheckCgLabel(std::string_view label) const { return Has(_cgLabels, label); }

    std::string SaveKey() const override { return "AdvGallerySaveData"; }
    void OnWrite(BinaryWriter& writer) override;
    void OnRead(BinaryReader& reader) override;

  private:
    using Labels = std::vector<std::string>;
    static bool Has(const Labels& labels, std::string_view label) { return std::ranges::find(labels, label) != labels.end(); }
    static void Add(Labels& labels, const std::string& label) {
        if (!Has(labels, label)) labels.push_back(label);
    }
    Labels _sceneLabels, _cgLabels;
};

class AdvSystemSaveData {
  public:
    static constexpr int32_t MagicID = FileIOManager::ToMagicID('S', 'y', 's', 't');
    static constexpr int32_t Version = 4;

    bool dontUseSystemSaveData = false;  // nothing is read or written
    bool isAutoSaveOnQuit = true;
    std::string directoryName = "Save", fileName = "system";

    // Reads the file. False when there is none or it can't be read; then everything is as it was.
    bool Init(std::vector<IAdvSaveParticipant*> others);
    bool Write();
    // Without holding up the frame: a game that is killed later has it.
    void WriteSoon() const;
    void WriteOnQuit() {
        if (isAutoSaveOnQuit) Write();
    }
    void Delete() const { _files->Delete(Path()); }
    std::string Path() const;

    // ---- Of the episode that is played
    void SetEpisode(std::string name) { _episode = std::move(name); }
    void AddReadPage(const std::string& label, int page);
    bool IsReadPage(const std::string& label, int page) const { return ReadData.IsReadPage(KeyOf(label), page); }
    void AddSelection(const std::string& text, const std::string& jumpLabel);
    bool IsSelected(const std::string& text, const std::string& jumpLabel) const {
        return SelectionData.Contains({"", text, KeyOf(jumpLabel)});
    }

    AdvReadHistorySaveData ReadData;
    AdvSelectedHistorySaveData SelectionData;
    AdvGallerySaveData GalleryData;

  private:
    bool IsUsed() const { return !dontUseSystemSaveData && !_parts.empty(); }
    std::string MakeFile() const;
    std::string KeyOf(const std::string& label) const { return _episode + ":" + label; }

    Inject<FileIOManager> _files;
    std::string _episode;
    std::vector<IAdvSaveParticipant*> _parts;  // none before Init
};

}  // namespace game
