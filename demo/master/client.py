"""The game's own tables for this world: which pictures, sounds and charts belong to an id."""
from expand import CHARTS, LEVELS

VOICES = ("skill", "gameover", "stageclear", "fullcombo", "livestart", "powerUp1", "powerUp2", "powerUp3")


def item_picture(row):
    return f"pictures/item/{row.get('picture') or row['id']}"


def client_tables(tables, art, text):
    """text(words) gives the key under which the game finds these words."""
    cards = [{
        "id": card["id"], "icon_s": f"{card['picture']}_icon", "icon_m": f"{card['picture']}_icon",
        "icon_l": f"{card['picture']}_full", "piece_s": f"{card['picture']}_icon", "cutin": f"{card['picture']}_cutin",
        "face": card["face"],  # how far from the left it is in the large picture
    } for card in tables["cards"]]

    characters = [{
        "id": id, "icon_s": f"pictures/character/{id}_icon", "icon_rank": f"pictures/character/{id}_icon",
        "icon_profile": f"pictures/character/{id}_stand", "model": "",
        "autograph_s": f"pictures/character/{id}_autograph",
        "autograph_m": f"pictures/character/{id}_autograph",
        **{f"{voice}_voice_id": f"{id}_{voice}" for voice in VOICES},
    } for id in (row["id"] for row in tables["characters"])]

    lines = [{
        "id": f"{row['id']}_line{number}", "character_id": row["id"], "text": text(line["text"]), "voice": "",
        "weight": int(line["weight"]), "card_id": "", "open_at": line["open_at"], "close_at": line["close_at"],
    } for row in tables["characters"] for number, line in enumerate(tables["lines"], 1)
        if line["artist"] in ("", row["id"])]

    pages = {"detail": "detail", "caution": "cautions"}
    notes = {row["id"].look_up(pages, "a draw's page"): text(row["text"]) for row in tables["gachaNotes"]}
    draws = [{
        "id": draw["id"], "banner": f"pictures/gacha/{draw['id']}", **notes,
    } for draw in tables["gachas"]]
    pictures = {card["id"]: card["picture"] for card in tables["cards"]}
    backgrounds = [{
        "id": f"{row['gacha_id']}_{row['card_id']}", "gacha_id": row["gacha_id"],
        "bg": f"{row['card_id'].look_up(pictures, 'cards')}_full", "card_id": row["card_id"],
    } for row in tables["gachaBackgrounds"]]

    items = [{
        "id": row["id"], "icon_s_nf": item_picture(row), "icon_s": item_picture(row),
        "name": text(row["name"]), "description": text(row["description"]),
    } for row in tables["items"] + tables["orbs"]]
    # Rewards that look alike whatever they are.
    alike = {"characterVoice": "voice", "story": "story", "characterExp": "artist_exp"}
    alike |= {row["group_id"]: "gift" for row in tables["groupObjects"]}
    items += [{"id": id, "icon_s_nf": f"pictures/item/{picture}", "icon_s": f"pictures/item/{picture}", "name": "",
               "description": ""} for id, picture in alike.items()]

    songs = [{
        "id": song["id"], **{level: f"stages/Stage_{song['chart']}_{chart}" for level, chart in zip(LEVELS, CHARTS)},
        "icon_s": f"pictures/jacket/{song['chart']}", "icon_l": f"pictures/jacket/{song['chart']}_large",
        "preview_cuesheet": "mu_preview", "preview_cuename": f"mu_preview_{song['chart']}",
    } for song in tables["music"]]

    units = [{
        "id": unit["id"], **{icon: f"pictures/unit/{unit['id']}" for icon in (
            "icon_s", "icon_s_ol", "icon_s_left", "icon_s_ol_left", "icon_m", "icon_bg", "icon_story")},
        "unit_color": f"{unit['colour'].lower()}ff", "dot_color": f"{unit['accent'].lower()}ff",
        "logo_animation": "", "logo_se_cue_name": f"se_logo_{unit['id']}", "bgm_cuesheet": "mu_home", "bgm_cuename": "mu_qex_homebgm",
    } for unit in art["units"]]

    voices = [{"id": voice["id"], "cuesheet": f"vo_{voice['character_id']}", "cue_id": int(voice["cue"])}
              for voice in tables["characterVoices"]]
    voices += [{"id": f"{row['id']}_{voice}", "cuesheet": f"vo_{row['id']}", "cue_id": 10 + number}
               for row in tables["characters"] for number, voice in enumerate(VOICES)]

    return {"Master_AssetCard": cards, "Master_AssetCharacter": characters, "Master_AssetCharacterLine": lines,
            "Master_AssetGacha": draws, "Master_AssetGachaBG": backgrounds, "Master_AssetItem": items,
            "Master_AssetMusic": songs, "Master_AssetUnit": units, "Master_AssetVoice": voices}
