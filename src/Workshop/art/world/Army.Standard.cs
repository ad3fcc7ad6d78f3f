using System.Numerics;

namespace Workshop;

public static partial class Army
{
    /// <summary>
    /// A general's standard, at one moment of its waving and partly fallen.
    /// Its cut tells the arm: square for spears, a swallow's tail for bows, a point for horse.
    /// Pennons on the other side of the pole tell the rank of its men, from none to three.
    /// </summary>
    public static Solid Standard(Soldier arm, int rank, float t, float fallen, Vector3 team)
    {
        const int Strips = 7;
        const float Foot = 1.1f, Top = 3.9f, High = .8f, Long = 1.2f;
        var m = new Solid();
        m.Tr(0, -(Foot - .1f) * fallen, 0).Tr(0, Foot, 0).RZ(88 * fallen * fallen).Tr(0, -Foot, 0);
        m.Cyl(new(0, Foot, 0), new(0, Top + .1f, 0), .035f, .03f, 6, _dark);
        m.Cyl(new(0, Top + .02f, 0), new(0, Top + .34f, 0), .09f, 0, 6, _gold);
        Vector3 Cloth(float along, float down)
        {
            float middle = 1 - MathF.Abs(down * 2 - 1);
            along *= arm switch { Soldier.Archer => 1.05f - .4f * middle, Soldier.Horse => .5f + .7f * middle, _ => .8f };
            return new(MathF.Sin(along * 6 - t * MathF.Tau) * .15f * along * (1 - fallen),
                Top - down * High - along * along * .1f, -along * Long);
        }

        float[] rows = [0, .08f, .5f, .92f, 1];
        for (int row = 0; row + 1 < rows.Length; row++)
        {
            for (int strip = 0; strip < Strips; strip++)
            {
                var (from, to) = (MathF.Min(strip / 6.5f, 1), MathF.Min((strip + 1) / 6.5f, 1));
                var colour = row is 0 or 3 || strip == Strips - 1 ? _gold * 1.35f : team * 1.25f;
                m.Sheet(Cloth(from, rows[row + 1]), Cloth(to, rows[row + 1]), Cloth(to, rows[row]), Cloth(from, rows[row]),
                    colour, colour);
            }
        }

        for (int pennon = 1; pennon < Client.TroopOutfit.Ranks; pennon++)
        {
            // One that isn't earned shrinks; all poses have the same triangles.
            float size = pennon < rank ? 1 : 1e-3f, top = Top + .02f - (pennon - 1) * .24f;
            var tip = new Vector3(MathF.Sin(t * MathF.Tau + pennon) * .12f, top - .12f * size, .46f * size);
            m.Sheet(new(0, top - .2f * size, 0), tip, tip, new(0, top, 0), _gold * 1.35f, _gold * 1.5f);
        }

        // The sun of Heng, as on the banners of the camps.
        var sun = Vector3.Lerp(Cloth(0, .5f), Cloth(1, .5f), arm == Soldier.Horse ? .33f : .48f);
        m.Cyl(sun with { X = -.07f }, sun with { X = .07f }, .2f, .2f, 10, _gold * 1.35f, ao: 1);
        return m;
    }
}
