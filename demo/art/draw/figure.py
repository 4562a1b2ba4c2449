"""A whole artist: body, dress, head and hair in their order of depth."""
from . import body, dress, hair, head, props


def draw(sheet, artist, clothes, colours, arms=("down", "down"), mood="normal", turn=0.0, tilt=0.0, talk=False,
         blink=False,
         prop=None, spread=0, wear=None):
    """`arms` are the poses of the picture's left and right arm; `tilt` leans the head in degrees."""
    top, bottom, sleeves, legwear = dress.DRESSES[clothes]
    tailor = dress.Tailor(sheet, artist, colours, bare=top == "gown")
    lean = f'transform="rotate({tilt} 0 110)"'
    sides = ((-1, arms[0]), (1, arms[1]))

    def limbs(layer):
        for side, name in sides:
            if body.ARMS[name][4] == layer:
                limb(sheet, artist, tailor, sleeves, side, name)

    sheet.open(lean)
    hair.draw_back(sheet, artist, turn)
    sheet.close()
    limbs("behind")
    body.legs(sheet, artist, spread)
    dress.LEGS[legwear](tailor)
    body.skin_trunk(sheet, artist)
    dress.BOTTOMS[bottom](tailor)
    body.neck(sheet, artist, turn)
    dress.TOPS[top](tailor)
    if top in dress.BARE:
        body.collarbones(sheet, artist)
    if prop in props.SLUNG:
        props.SLUNG[prop](sheet, colours)
    limbs("front")
    if top in dress.OVER:
        dress.OVER[top](tailor)
    sheet.open(lean)
    face(sheet, artist, mood, turn, talk, blink, wear)
    sheet.close()
    if prop in props.BLOWN:
        props.BLOWN[prop](sheet, colours)
    limbs("over")


def face(sheet, artist, mood, turn, talk=False, blink=False, wear=None):
    head.skin(sheet, artist, turn)
    hair.fringe_shadow(sheet, artist, head.skull(artist, turn), turn)
    head.features(sheet, artist, mood, turn, talk, blink)
    hair.draw_front(sheet, artist, turn)
    for name in artist.get("wear", []) if wear is None else wear:
        props.WEAR[name](sheet, artist, turn)


def limb(sheet, artist, tailor, sleeves, side, name):
    body.arm(sheet, artist, side, name)
    if tailor.bare and body.ARMS[name][4] != "behind":
        body.join_shoulder(sheet, artist, side)
    spine = body.arm_spine(artist, side, name)[0]
    if name in props.HELD:
        props.HELD[name](sheet, spine[-1], side)
    gloved = tailor.second if sleeves in dress.GLOVED else None
    body.hand(sheet, artist, side, name, gloved)
    dress.SLEEVES[sleeves](tailor, side, spine)
