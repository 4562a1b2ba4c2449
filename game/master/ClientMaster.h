// The game's own tables. Dialogs, tutorial pages and links are there from the start; the rest, and newer rows
// of these, come with the downloaded content.
#pragma once

#include "engine/core/Task.h"
#include "game/master/ClientTables.h"

namespace game {

class ClientMaster {
  public:
    ClientMaster();
    ~ClientMaster();

    CommonDialogTable CommonDialog;
    CardAssetTable AssetCard;
    CharacterAssetTable AssetCharacter;
    CharacterLineTable AssetCharacterLine;
    GachaAssetTable AssetGacha;
    GachaBackgroundTable AssetGachaBG;
    ItemAssetTable AssetItem;
    MusicAssetTable AssetMusic;
    TutorialPageTable AssetTutorial;
    UnitAssetTable AssetUnit;
    VoiceAssetTable AssetVoice;
    ExternalLinkTable ExternalLink;

    void Initialize() { LoadEmbeddedTables(); }
    void LoadEmbeddedTables();
    // All tables, from the content. One that can't be read keeps its rows and is logged.
    Task<> LoadAsync();
};

}  // namespace game
