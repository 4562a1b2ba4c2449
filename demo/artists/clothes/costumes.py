"""All costumes by their names, and the colours that they are sewn in."""
from clothes.daily import everyday, everyday_snow, school
from clothes.idols import idol, idol_boy
from clothes.lounge import evening, gown, lounge, lounge_skirt
from clothes.rock import rock, rock_boy
from clothes.tech import tech, tech_skirt
from ground.colours import cloth_tones, hexcode, rgb
from ground.vectors import mix

# Each takes the body and a palette, and gives all meshes below the chin.
COSTUMES = dict(
    **dict(idol=idol, idol_boy=idol_boy),
    **dict(gown=gown, evening=evening, lounge=lounge, lounge_skirt=lounge_skirt),
    **dict(rock=rock, rock_boy=rock_boy),
    **dict(tech=tech, tech_skirt=tech_skirt),
    **dict(school=school, everyday=everyday, everyday_snow=everyday_snow),
)


def palette(look, colours):
    """The artist's look with the costume's colours: main, second, trim, and what follows from them."""
    main, second, trim = colours
    _, trim_shade, trim_ink = map(hexcode, cloth_tones(trim))
    pale = hexcode(mix(rgb(main if rgb(main).min() < 0.85 else trim), 1, 0.45))
    wool = look['knit'][1] if colours == look['colours'] else pale
    dyed = dict(main=main, second=second, trim=trim, trim_shade=trim_shade, trim_ink=trim_ink)
    return {**look, **dyed, 'gem': '#ff5c9a', 'pale': pale, 'wool': wool}
