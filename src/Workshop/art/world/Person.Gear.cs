using System.Numerics;

namespace Workshop;

/// <summary>What people carry.</summary>
public sealed partial class Person
{
    static readonly Vector3 Lacquer = Solid.C(0xC2301F);

    /// <summary>Upright, with the hand at the origin.</summary>
    static readonly Dictionary<Weapon, Action<Solid>> Held = new()
    {
        [Weapon.Spear] = Spear,
        [Weapon.Halberd] = Spear,
        [Weapon.Staff] = m => Topped(m, .7f, Solid.C(0x4FB0A0), .055f),
        [Weapon.Mace] = m => Topped(m, .45f, Steel * .6f, .1f),
        [Weapon.Mallet] = m => Topped(m, .35f, Lacquer, .085f),
        [Weapon.Oar] = m =>
        {
            Shaft(m, -.75f, .6f);
            m.Box(0, .55f, 0, .1f, .42f, .025f, Wood * 1.4f, 1.7f);
            m.Box(0, .76f, 0, .15f, .07f, .032f, Solid.C(0x3B7FC0));
        },
        [Weapon.Hammer] = m =>
        {
            Shaft(m, -.12f, .34f);
            m.Box(0, .3f, 0, .11f, .12f, .24f, Steel * .55f);
        },
        [Weapon.Lantern] = m =>
        {
            Shaft(m, -.75f, .85f);
            m.Cyl(new(0, .84f, 0), new(-.16f, .88f, .1f), .014f, .014f, 4, Wood, caps: false);
            new Lathe(7, Solid.C(0xFFB040)).Ball(m, new(-.16f, .73f, .1f), .1f, .13f);
        },
        [Weapon.Fan] = Fan,
        [Weapon.FeatherFan] = Fan,
        [Weapon.Brush] = m =>
        {
            m.Cyl(new(0, -.13f, .02f), new(0, .2f, .02f), .036f, .036f, 6, Linen);
            m.Cyl(new(0, .07f, .02f), new(0, .11f, .02f), .04f, .04f, 6, Lacquer, caps: false);
        },
    };

    static void Shaft(Solid m, float from, float to) => new Lathe(5, Wood).Turn(m, (from, .018f), (to, .018f));

    static void Topped(Solid m, float top, Vector3 colour, float size)
    {
        Shaft(m, -top, top);
        new Lathe(6, colour).Ball(m, new(0, top, 0), size, size);
    }

    static void Spear(Solid m)
    {
        Shaft(m, -.8f, .9f);
        new Lathe(6, Lacquer).Turn(m, (.76f, .065f), (.9f, .022f));
        new Lathe(4, Steel) { Depth = .4f }.Turn(m, (.9f, .02f), (.97f, .055f), (1.2f, 0));
    }

    static void Fan(Solid m)
    {
        Shaft(m, -.06f, .12f);
        new Lathe(8, Linen) { Depth = .12f }.Ball(m, new(0, .22f, 0), .14f, .13f);
    }

    /// <summary>The side that the player sees most of.</summary>
    void Back()
    {
        if (IsArmoured)
        {
            Cloak(.52f, .78f, .2f);
        }
        else if (_who.Extras.Contains(Extra.Scarf))
        {
            Cloak(.15f, .55f, .08f);
        }

        if (_who.Weapon is Weapon.Sword or Weapon.Twin or Weapon.LongBlade)
        {
            _m.Push();
            _m.Tr(.215f, .1f, .04f).RX(62);
            _m.Box(0, -.55f, 0, .028f, .6f, .06f, Lacquer * .35f);
            _m.Box(0, .05f, 0, .05f, .03f, .13f, Gold);
            Shaft(_m, .08f, .22f);
            _m.Pop();
        }

        if (_who.Weapon == Weapon.Bow)
        {
            static Vector3 Along(int i) => new(.11f * i + .028f * i * i - .05f, .28f + .19f * i, -.27f);
            for (int i = -2; i < 2; i++)
            {
                _m.Cyl(Along(i), Along(i + 1), .02f, .02f, 4, Lacquer * .7f, caps: false);
            }

            _m.Cyl(Along(-2), Along(2), .006f, .006f, 3, Linen, caps: false);
        }

        if (_who.Extras.Contains(Extra.Scrolls))
        {
            _m.Box(0, .1f, -.22f, .28f, .32f, .16f, Wood * 1.3f);
            _m.Box(0, .23f, -.22f, .29f, .04f, .17f, Leather);
            for (int i = -1; i <= 1; i++)
            {
                _m.Cyl(new(i * .08f, .4f, -.24f), new(i * .12f, .56f + .03f * i, -.27f), .034f, .034f, 5, Linen);
            }
        }

        if (_who.Extras.Contains(Extra.Satchel))
        {
            _m.Box(.2f, -.08f, -.1f, .12f, .19f, .22f, Linen * .8f);
            _m.Box(.2f, .05f, -.1f, .13f, .07f, .23f, Lacquer);
        }

        if (_who.Extras.Contains(Extra.Banners))
        {
            foreach (int side in new[] { -1, 1 })
            {
                _m.Cyl(new(0, .2f, -.17f), new(side * .34f, 1.1f, -.26f), .012f, .012f, 4, Wood, caps: false);
                _m.Box(side * .41f, .82f, -.25f, .22f, .26f, .012f, _accent);
            }
        }
    }

    /// <summary>Hangs from the neck, and flies when its wearer runs.</summary>
    void Cloak(float wide, float length, float narrow)
    {
        var (step, pace) = (_now.Step, _now.Pace);
        Vector3 Fly(Vector3 p)
        {
            float down = (.49f - p.Y) / length,
                flutter = MathF.Sin(step * (pace > 0 ? 2 : 1) - down * 4 + p.X * 6) * (.018f + .05f * pace);
            return p + new Vector3(0, down * down * .2f * pace,
                -.13f - down * (.12f + .3f * pace + flutter) - MathF.Min(down * 4, 1) * .04f);
        }

        new Lathe(8, _accent) { Depth = .16f, Bend = Fly, Foot = .75f }
            .Turn(_m, (.49f - length, wide / 2), (.49f - length * .66f, wide * .47f), (.49f - length * .25f, wide * .42f),
                (.49f, narrow / 2));
    }
}
