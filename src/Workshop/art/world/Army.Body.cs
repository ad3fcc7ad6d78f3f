using System.Numerics;

namespace Workshop;

public static partial class Army
{
    /// <summary>One soldier in one pose, from his boots to what he carries.</summary>
    sealed class Body(Solid m, Soldier kind, Corps corps, Motion motion, float[] pose, Vector3 team, bool rides)
    {
        readonly bool _leads = kind == Soldier.General || corps == Corps.Command;

        // From afar a weapon must be thicker than life, and what is smaller than a hand only costs time.
        readonly bool _near = Solid.Lod == 0;
        readonly float _bold = Solid.Lod == 0 ? 1 : 1.7f;

        Vector3 ArmyMetal => _leads ? _gold : Metal(team);

        public void Build()
        {
            m.Push();
            m.Tr(0, 0, At(Joint.Z));
            if (!rides)
            {
                m.Tr(0, .06f * MathF.Min(1, -At(Joint.Fall) / 86), 0);
                m.RX(At(Joint.Fall));
            }

            m.Tr(0, rides ? 0 : At(Joint.Hip), 0);
            Leg(-1);
            Leg(1);
            m.RY(At(Joint.Yaw));
            m.RX(At(Joint.Pitch));
            m.RZ(At(Joint.Roll));
            Trunk();
            Cape();
            Carry(m, corps, team);
            var neck = Head();
            var (right, left) = (Arm(-1), Arm(1));
            Arms(right, left);
            if (corps == Corps.Command)
            {
                MarkNeck(m, neck);
            }

            m.Pop();
        }

        float At(Joint joint) => pose[(int)joint];

        /// <summary>Faces around a part: a crowd gets by with fewer, since its faces are shaded as one round.</summary>
        int Sides(int near, int far) => _near ? near : far;

        /// <param name="side">1 for the left one.</param>
        void Leg(int side)
        {
            m.Push();
            m.Tr(side * .1f, 0, 0);
            if (rides)
            {
                m.RZ(side * 26);
                m.RX(-48);
            }
            else
            {
                m.RX(At(side > 0 ? Joint.LH : Joint.RH));
            }

            new Lathe(Sides(7, 4), _dark).Turn(m, (-.3f, .085f), (0, .11f));
            m.Tr(0, -.29f, 0);
            m.RX(rides ? 62 : At(side > 0 ? Joint.LK : Joint.RK));
            new Lathe(Sides(7, 4), _boot).Turn(m, (_near ? -.3f : -.33f, _near ? .07f : .11f), (.02f, .09f));
            if (_near)
            {
                new Lathe(7, _boot) { Depth = 1.7f }.Ball(m, new(0, -.3f, .045f), .08f, .055f);
            }

            m.Pop();
        }

        void Trunk()
        {
            var armour = _leads ? _gold : kind switch
            {
                Soldier.Archer => team * .8f,
                Soldier.Horse => ArmyMetal * .8f,
                _ => team * .45f,
            };

            // The coat swings with the legs.
            float swing = rides ? 0 : (At(Joint.RH) - At(Joint.LH)) * .004f;
            Vector3 Follow(Vector3 p) => p with { Z = p.Z - swing * p.X * MathF.Max(0, .1f - p.Y) * 8 };
            new Lathe(Sides(12, 6), team) { Depth = .85f, Foot = .7f, Bend = Follow }.Turn(m, (-.2f, .29f), (.12f, .19f));
            var chest = new Lathe(Sides(12, 6), armour) { Depth = .8f, Foot = .85f };
            if (_near)
            {
                chest.Turn(m, (.12f, .2f), (.34f, .235f), (.45f, .215f), (.52f, .1f));
                (chest with { Colour = Solid.C(0x5A2E1E) }).Turn(m, (.08f, .21f), (.15f, .215f));
                (chest with { Colour = armour * 1.3f }).Turn(m, (.26f, .234f), (.3f, .242f));
            }
            else
            {
                chest.Turn(m, (.1f, .195f), (.37f, .235f), (.52f, .1f));
            }

            m.Mat = FaceMesh.Metal;
            var shoulder = kind == Soldier.Archer && !_leads ? team * 1.2f : ArmyMetal;
            for (int side = -1; side <= 1; side += 2)
            {
                m.Push();
                m.Tr(side * .255f, .42f, 0);
                m.RZ(side * -16);
                new Lathe(Sides(9, 5), shoulder).Turn(m, (-.07f, .13f), (.04f, .115f), (.1f, 0));
                m.Pop();
            }

            m.Mat = FaceMesh.Plain;
        }

        void Cape()
        {
            if (_leads || kind == Soldier.Horse)
            {
                m.Push();
                m.Tr(0, .5f, -.04f);
                m.RX(-6 - (motion == Motion.Run ? 28 : 0));
                float length = _leads ? .82f : .56f, wide = _leads ? .42f : .33f;
                var cloth = new Lathe(Sides(8, 4), team * 1.15f) { Open = 105, Foot = .75f };
                cloth.Turn(m, (-length, wide), (0, .2f));

                // Its lining, for when it flies.
                cloth.Turn(m, (0, .19f), (-length, wide - .01f));
                m.Pop();
            }
        }

        /// <summary>Answers where the neck is.</summary>
        Matrix4x4 Head()
        {
            m.Push();
            m.Tr(0, .52f, 0);
            m.RY(At(Joint.HY));
            m.RX(At(Joint.HP));
            var neck = m.M;
            if (corps == Corps.Command)
            {
                new Lathe(6, skin).Turn(m, (-.04f, .1f), (.08f, .08f));
            }
            else
            {
                Face();
                if (kind == Soldier.Archer && !_leads)
                {
                    Hat();
                }
                else
                {
                    Helmet(_leads ? .46f : .3f, motion == Motion.Run ? -62 : -25);
                }
            }

            m.Pop();
            return neck;
        }

        /// <summary>From afar only the front of it, since a helmet or hair covers the rest.</summary>
        void Face()
        {
            m.Push();
            m.RY(180);
            new Lathe(Sides(11, 5), skin) { Open = Sides(0, 70), Foot = .9f }
                .Turn(m, (-.02f, .08f), (.07f, .178f), (.22f, .182f));
            m.Pop();
            var eye = Solid.C(0x231616);
            float ahead = Sides(179, 171) / 1000f;
            foreach (int side in new[] { -1, 1 })
            {
                m.Push();
                m.RY(side * Sides(22, 0));
                m.Tr(side * Sides(0, 46) / 1000f, 0, ahead);
                m.Inside = new(0, .1f, -1);
                m.Quad(new(-.019f, .09f, 0), new(.019f, .09f, 0), new(.019f, .15f, 0), new(-.019f, .15f, 0), eye, eye);
                m.Inside = Solid.Below;
                m.Pop();
            }
        }

        /// <summary>From above, where battles are watched, archers are known by their straw brims.</summary>
        void Hat()
        {
            var straw = Solid.C(0xD8B068);
            int sides = Sides(14, 7);
            new Lathe(Sides(9, 4), _hair) { Open = 66 }.Turn(m, (-.02f, .16f), (.2f, .19f));
            new Lathe(sides, straw).Turn(m, (.225f, .38f), (.31f, .2f));
            new Lathe(sides, straw * .6f).Turn(m, (.215f, .17f), (.225f, .38f));
            new Lathe(sides, team * 1.25f).Turn(m, (.3f, .205f), (.41f, .14f), (.47f, 0));
            m.Mat = FaceMesh.Metal;
            new Lathe(4, ArmyMetal).Turn(m, (.43f, .08f), (.59f, 0));
            m.Mat = FaceMesh.Plain;
        }

        void Helmet(float plume, float lean)
        {
            new Lathe(Sides(9, 4), team * .6f) { Open = 62 }.Turn(m, (-.05f, .235f), (.18f, .212f));
            m.Mat = FaceMesh.Metal;
            new Lathe(Sides(12, 6), ArmyMetal).Turn(m, (.185f, .27f), (.225f, .218f), (.33f, .195f), (.41f, .1f), (.49f, 0));
            m.Mat = FaceMesh.Plain;
            m.Push();
            m.Tr(0, .43f, 0);
            m.RX(lean);
            new Lathe(Sides(8, 4), team * 1.2f).Turn(m, (0, .03f), (plume * .75f, .1f), (plume, 0));
            m.Pop();
        }

        /// <summary>Answers where its hand is.</summary>
        Vector3 Arm(int side)
        {
            bool isLeft = side > 0;
            m.Push();
            m.Tr(side * .265f, .42f, 0);
            m.RX(At(isLeft ? Joint.LA : Joint.RA));
            m.RZ(side * At(isLeft ? Joint.LO : Joint.RO));
            new Lathe(Sides(8, 4), team).Turn(m, (-.24f, .075f), (0, .085f));
            m.Tr(0, -.23f, 0);
            if (!isLeft && At(Joint.Pull) > 0 && kind == Soldier.Archer)
            {
                m.RZ(128 * At(Joint.Pull));
            }

            m.RX(At(isLeft ? Joint.LE : Joint.RE));
            var sleeve = isLeft && kind == Soldier.Archer ? Solid.C(0x5A3A28) : skin * .95f;
            new Lathe(Sides(8, 4), sleeve).Turn(m, (-.28f, 0), (-.2f, .07f), (.02f, .075f));
            var hand = Vector3.Transform(new Vector3(0, -.23f, 0), m.M);
            m.Pop();
            return hand;
        }

        void Arms(Vector3 right, Vector3 left)
        {
            if (kind is Soldier.Spear or Soldier.Horse)
            {
                Spear(right);
            }

            if (kind is Soldier.Sword or Soldier.General)
            {
                Sword(right);
            }

            if (kind is Soldier.Spear or Soldier.Sword && !_leads)
            {
                Shield(left);
            }

            if (kind == Soldier.Archer)
            {
                Bow(left);
                Quiver();
            }
        }

        /// <summary>What a hand holds keeps its own slant, however the body leans.</summary>
        void Take(Vector3 hand, float slant)
        {
            var turned = m.M;
            turned.M41 = turned.M42 = turned.M43 = 0;
            m.Push();
            m.M = turned * Matrix4x4.CreateTranslation(hand);
            m.RY(-At(Joint.Yaw));
            m.RX(slant - At(Joint.Pitch));
        }

        void Spear(Vector3 hand)
        {
            float slant = rides ? (motion is Motion.Idle or Motion.Cheer ? 8 : 78)
                : motion == Motion.Run ? At(Joint.WP) - 40
                : At(Joint.WP);
            float length = rides ? 1.25f : 1.15f;
            Take(hand, slant);
            m.Cyl(new(0, -.75f, 0), new(0, length, 0), .022f * _bold, .022f * _bold, _near ? 5 : 3, _wood);
            m.Mat = FaceMesh.Metal;
            m.Cyl(new(0, length, 0), new(0, length + .4f, 0), .05f * _bold, 0, 4, _steel * 1.6f);
            m.Mat = FaceMesh.Plain;
            m.Cyl(new(0, length - .16f, 0), new(0, length, 0), .065f * _bold, .03f, 4, team * 1.15f);
            m.Pop();
        }

        void Sword(Vector3 hand)
        {
            Take(hand, motion == Motion.Idle ? 25 : At(Joint.WP));
            m.Cyl(new(0, -.08f, 0), new(0, .1f, 0), .024f, .024f, 5, Solid.C(0x5A1E1A));
            m.Box(0, .1f, 0, .16f, .035f, .07f, _gold);
            m.Mat = FaceMesh.Metal;
            m.Box(0, .13f, 0, .075f * _bold, _leads ? .85f : .66f, .022f * _bold, _steel * 1.5f, .55f, 1);
            m.Mat = FaceMesh.Plain;
            m.Pop();
        }

        void Shield(Vector3 hand)
        {
            Take(hand, 0);
            m.Tr(0, 0, .07f);
            m.Box(0, -.4f, 0, .52f, .78f, .05f, team * 1.15f, .85f, 1);
            m.Mat = FaceMesh.Metal;
            m.Cyl(new(0, 0, .025f), new(0, 0, .1f), .13f, 0, 6, _gold);
            m.Mat = FaceMesh.Plain;
            m.Pop();
        }

        void Bow(Vector3 hand)
        {
            Take(hand, motion == Motion.Shoot ? 0 : 40);
            float pull = At(Joint.Pull);
            int step = _near ? 1 : 2;
            for (int i = -4; i < 4; i += step)
            {
                m.Cyl(Place(i), Place(i + step), Thickness(i), Thickness(i + step), _near ? 5 : 3, Solid.C(0x8A4E26));
            }

            float end = .07f - .256f * (1 + .35f * pull);
            var nock = new Vector3(0, 0, end - .36f * pull);
            m.Cyl(new(0, .64f, end), nock, .007f, .007f, 3, _bone);
            m.Cyl(new(0, -.64f, end), nock, .007f, .007f, 3, _bone);

            // Without one the arrow shrinks; it never vanishes, since all frames have the same triangles.
            float arrow = pull > .5f ? 1 : 1e-3f;
            m.Cyl(nock, new(0, 0, .2f), .012f * arrow, .012f * arrow, 4, _wood);
            m.Cyl(new(0, 0, .2f), new(0, 0, .3f), .03f * arrow, 0, 4, _steel);
            m.Pop();

            Vector3 Place(int part) => new(0, part * .16f, .07f - .016f * part * part * (1 + .35f * pull));
            float Thickness(int part) => (.03f - MathF.Abs(part) * .003f) * _bold;
        }

        void Quiver()
        {
            m.Push();
            m.Tr(-.1f, .18f, -.2f);
            m.RZ(-22);
            m.Cyl(new(0, -.12f, 0), new(0, .3f, 0), .06f, .075f, 6, Solid.C(0x6A3C22));
            m.Box(0, .3f, 0, .08f, .16f, .08f, _bone, 1.6f, 1.6f);
            m.Pop();
        }
    }
}
