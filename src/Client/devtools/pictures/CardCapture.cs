/*
 * Saves pictures of cards as PNG files, one card at a time. Begin waits for the game and the card
 * table, lets Choose queue the ids and sets up the card view, the folder and the camera.
 * OnEveryFrame shows the next queued card once _savedInThisFrame is set, and regularly starts
 * SavePng. SavePng draws the current card into a file and sets that flag again, which lets the
 * next card in. _currentCardId and _lastCardId tell whether the card shown still has to be saved.
 */
using System.Collections;
using System.Numerics;
using Engine;
using Shared;

namespace Client;

/// <summary>Makes a picture of a general's card, or of many, one after the other.</summary>
[ClosedToScripts]
public sealed class CardCapture : Component
{
    public enum CaptureType
    {
        SingleCard = 0,
        AllCards = 1,
        Diamond = 2,
        Gold = 3,
        Silver = 4,
        Black = 5,
        White = 6,
    }

    public enum CardAdvancedLevelType
    {
        Lv0 = 0,
        Lv1 = 1,
        Lv2 = 2,
        Lv3 = 3,
    }

    private const int FramesBetweenSaves = 100;
    private const int SecondsToSettle = 2;

    [Layout(Optional = true)] public CaptureType CaptureMode;
    [Layout(Optional = true)] public int SingleCardId = 1;
    [Layout(Optional = true)] public CardAdvancedLevelType CardAdvancedLevel;
    [Layout(Optional = true)] public int CaptureWidth = 342;
    [Layout(Optional = true)] public int CaptureHeight = 484;
    /// <summary>
    /// The card is scaled by 1 / CapRatio, so 0.74 enlarges it about 1.35 times. It must not be 0.
    /// </summary>
    [Layout(Optional = true)] public float CapRatio = 0.74f;
    [Layout] public Camera m_kCamera;

    private readonly List<int> _CardIds = [];
    private UIRemoteCard? _remoteCard;
    private int _currentCardId = -1;
    private int _lastCardId = -1;
    /// <summary>
    /// Starts as true so that the first card is taken without a save before it. Afterwards it is
    /// false from the moment a card is shown until its file is written.
    /// </summary>
    private bool _savedInThisFrame = true;
    private string _cardImagesPath = "";
    /// <summary>
    /// Counts frames, not seconds.
    /// </summary>
    private float fTime;

    private static bool IsReady => Game.Instance() is { IsInitialized: true };

    protected override void OnFirstFrame() => RunRoutine(Begin());

    protected override void OnEveryFrame()
    {
        if (!IsReady)
        {
            return;
        }

        // The developers' console stays out of the pictures.
        Scenes.Find("UI_CommandHelper_Prefab(Clone)")?.SetActive(false);
        // Fires on each 101st frame that the game is ready. A save begun before any card is shown
        // ends by itself, as both ids are still -1.
        if (++fTime > FramesBetweenSaves)
        {
            fTime = 0;
            RunRoutine(SavePng());
        }

        // The list stays empty until Choose has run, so nothing is taken from it before then.
        if (_savedInThisFrame && _CardIds is [var next, ..])
        {
            _CardIds.RemoveAt(0);
            _currentCardId = next;
            _remoteCard.OrNull()?.SetReomoteCard(new Card(next, 1, (int)CardAdvancedLevel, 0, 0, 0), null, null,
                EBigCardDisplayType.DT_Big);
            // Done again for each card after it has been filled, so the whole view is on this
            // object's layer.
            _remoteCard.OrNull()?.Owner.SetLayerBelow(Owner.Layer);
            _savedInThisFrame = false;
        }
    }

    private IEnumerator Begin()
    {
        if (Game.Instance() is null)
        {
            Owner.Add<Game>().InitStartFlag = true;
        }

        while (!IsReady)
        {
            yield return null;
        }

        while (!CSVCard.IsLoaded)
        {
            DebugEx.LogError("CSVCard is missing. It should has preload when game finish initializing. ");
            yield return null;
        }

        // No yield follows from here on, so OnEveryFrame can't see the queued ids before the card
        // view and folder are ready.
        Choose();
        _remoteCard = UICardFactory.GetUIRemoteCard();
        if (_remoteCard.OrNull() is { } card)
        {
            card.Transform.SetParent(Transform, false);
            card.Transform.LocalScale = new Vector3(1 / CapRatio);
            card.Owner.SetActive(true);
        }

        // The path leads two levels above the data folder: /a/b/c becomes /a/_CardCapture/. The
        // slash at its end is needed, as SavePng appends the file name directly.
        _cardImagesPath = Path.GetFullPath(Device.DataFolder + "/../../_CardCapture/");
        Directory.CreateDirectory(_cardImagesPath);
        // The step of 0.5 is turned by the camera's rotation, so it goes along the camera's own
        // axis.
        m_kCamera.Transform.LocalPosition += Vector3.Transform(new Vector3(0, 0, -0.5f), m_kCamera.Transform.LocalRotation);
    }

    private void Choose()
    {
        // Null for SingleCard and AllCards, which are handled apart, and for unknown modes, which
        // end in the error below.
        int? quality = CaptureMode switch
        {
            CaptureType.Diamond => 5,
            CaptureType.Gold => 4,
            CaptureType.Silver => 3,
            CaptureType.Black => 2,
            CaptureType.White => 1,
            _ => null,
        };
        var rows = CSVCard.Instance().m_kItems.Values;
        if (CaptureMode == CaptureType.SingleCard)
        {
            _CardIds.Add(SingleCardId);
        }
        else if (CaptureMode == CaptureType.AllCards)
        {
            _CardIds.AddRange(rows.Select(static row => row.id));
        }
        else if (quality is not null)
        {
            // Modes by quality leave out rows whose nUncommon is 2 or 3; AllCards keeps them.
            _CardIds.AddRange(rows.Where(row => row.nQuality == quality && row.nUncommon is not (2 or 3))
                .Select(static row => row.id));
        }
        else
        {
            DebugEx.LogError("Invalid card capture type!");
        }
    }

    private IEnumerator SavePng()
    {
        yield return new WaitSeconds(SecondsToSettle);
        // Checked after the wait, because several of these routines can be waiting at once and
        // only the first to wake may save the card.
        if (_currentCardId == _lastCardId)
        {
            yield break;
        }

        _lastCardId = _currentCardId;
        var target = new RenderTarget(CaptureWidth, CaptureHeight);
        m_kCamera.Target = target;
        m_kCamera.DrawNow();
        // Read while the target still holds the drawn card; then the camera lets go of it before
        // it is destroyed.
        Texture picture = target.Read();
        m_kCamera.Target = null;
        // Named by the card's strName. A file that already has this name is replaced.
        File.WriteAllBytes($"{_cardImagesPath}{CSVCard.Instance().GetItem(_currentCardId)?.strName}.png", picture.ToPng());
        Scenes.Destroy(picture);
        Scenes.Destroy(target);
        // Set last, so the next card can't come in before this one's file is written.
        _savedInThisFrame = true;
    }
}
