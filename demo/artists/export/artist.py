"""An artist as two files over the same bones: the head with all that she can do, and a dress with the body in it."""
from cast.artists import look_of, sized, whole_head
from cast.person import body_of
from clothes.costumes import COSTUMES, palette
from export.animation import recorded
from export.model import Model
from export.moves import MOVES
from people.face import face
from people.posing import hung

EYES = ('shut', 'smile', 'wide', 'angry', 'soft', 'bright', 'half', 'sad')
MOUTHS = ('curve', 'smile', 'a', 'i', 'u', 'e', 'o', 'angry', 'sad', 'pout', 'grin', 'hm')
# Where she looks, as the player sees it: right is her left.
LOOKS = dict(
    u=(0, 0.5),
    d=(0, -0.5),
    r=(0.95, 0),
    l=(-0.95, 0),
    ru=(0.75, 0.4),
    lu=(-0.75, 0.4),
    rd=(0.75, -0.42),
    ld=(-0.75, -0.42),
)
# The shapes that a face can take, each another face than the calm one.
FACE = {
    **{f'lid_{eye}': dict(eye=eye, **(dict(size=0.88) if eye == 'wide' else {})) for eye in EYES},
    **dict(wink_left=dict(eye=('smile', 'open')), wink_right=dict(eye=('open', 'smile'))),
    **{f'brow_{brow}': dict(brow=brow) for brow in ('up', 'angry', 'sad')},
    'brow_think': dict(brow=('up', 'angry')),
    **{f'mouth_{mouth}': dict(mouth=mouth) for mouth in MOUTHS},
    **{f'look_{towards}': dict(gaze=gaze) for towards, gaze in LOOKS.items()},
}
SHAPES = list(FACE)
LIDS = [i for i, name in enumerate(SHAPES) if name.startswith(('lid_', 'wink_')) and name != 'lid_shut']


def face_of(look, **change):
    """What is drawn on the skin, the eyes first."""
    drawn = (mesh for mesh in hung(sized(look, face(look, **change))) if mesh.material.unlit)
    return sorted(drawn, key=lambda mesh: mesh.name != 'eye')


def head_of(look):
    """Hair, and the rest of the head without what is drawn on it."""
    drawn = {mesh.name for mesh in face_of(look)}
    meshes = [mesh for mesh in hung(whole_head(look)) if mesh.name not in drawn or not mesh.material.unlit]
    is_hair = [mesh.material.hair or mesh.name == 'cap' for mesh in meshes]
    return [[mesh for mesh, hair in zip(meshes, is_hair) if hair == wanted] for wanted in (True, False)]


def bones_for(body, meshes):
    """All bones, but of the long hair's only those that are needed."""
    used = {bone for mesh in meshes for bone in mesh.shares}
    return [bone for bone in body.parent if not bone.startswith('hair') or bone in used]


def write_head(who, path):
    look, body = look_of(who), body_of(who)
    hair, skull = head_of(look)
    model = Model(body, bones_for(body, hair + skull))
    model.mesh('Hair', [(dict(hair=True), hair)])
    model.mesh('Skull', [({}, skull)], pattern=False)
    drawn = face_of(look)
    eyes = sum(mesh.name == 'eye' for mesh in drawn)
    parts = [(dict(drawn=True, texture=look['iris']), drawn[:eyes]), (dict(drawn=True), drawn[eyes:])]
    shapes = [face_of(look, **change) for change in FACE.values()]
    model.mesh('Face_mesh', parts, shapes, targetNames=SHAPES, hides=[[SHAPES.index('lid_shut'), LIDS]])
    model.save(path, [animation(model, who, move) for move in MOVES])


def animation(model, who, move):
    times, turns, places, more = recorded(model.body, who, move, model.bones)
    return model.animation(move, times, turns, places, **more)


def dress_of(who, wears, colours=None):
    """The body and its clothes, at rest."""
    look, body = look_of(who), body_of(who)
    return body, hung(COSTUMES[wears](body, palette(look, colours or look['colours'])))


def write_dress(who, wears, colours, path):
    body, meshes = dress_of(who, wears, colours)
    used = {bone for mesh in meshes for bone in mesh.shares}
    for bone in list(used):
        while bone := body.parent[bone]:
            used.add(bone)
    model = Model(body, [bone for bone in body.parent if bone in used])
    model.mesh('Dress', [({}, meshes)], pattern=False)
    model.save(path)
