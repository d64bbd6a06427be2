using System.Collections;

namespace Casolet.Widgets;

/// <summary>A texture to compress. The caller still owns it.</summary>
/// <param name="OnFinished">Called with the compressed texture, which the receiver then owns, or with null if compression fails.</param>
public sealed record ASTCTaskData(Texture OriginalTexture, ASTC_BLOCKSIZE AstcBlockSize, Action<Texture?>? OnFinished = null);

/// <summary>Compresses textures one after another, without blocking the game.</summary>
public sealed class ASTCTaskSystem : AbstractSystem
{
    readonly Queue<ASTCTaskData> _astcTaskQueue = new();
    ASTCTaskData? _curAstcTaskData;

    protected override void OnReset() => _astcTaskQueue.Clear();

    /// <summary>Queues a texture. Its compression starts immediately if no other texture is being compressed.</summary>
    public void AddAstcTask(ASTCTaskData task)
    {
        _astcTaskQueue.Enqueue(task);
        if (_curAstcTaskData == null)
            Coroutines.Run(CheckTask());
    }

    IEnumerator CheckTask()
    {
        while (_astcTaskQueue.TryDequeue(out _curAstcTaskData))
        {
            var task = _curAstcTaskData;
            this.LogInformation($"ASTCTask=> begin ASTC instanceID =>{task.OriginalTexture.Id}");
            // Catch exceptions, so that one invalid texture doesn't block the queue.
            var compressor = new CompressorASTC(task.OriginalTexture, task.AstcBlockSize, hasAlpha: true);
            var job = TryRun(compressor.Compress);
            while (job is { IsCompleted: false })
                yield return null;
            var compressed = TryRun(() => Build(task, compressor.GetResultAndDispose()));
            if (compressed != null)
                this.LogInformation($"ASTCTask=> end ASTC instanceID =>{task.OriginalTexture.Id}");
            TryRun(() =>
            {
                task.OnFinished?.Invoke(compressed);
                return task;
            });
        }
    }

    static Texture? Build(ASTCTaskData task, byte[]? blocks)
    {
        if (blocks == null)
            return null;
        var format = task.AstcBlockSize switch
        {
            ASTC_BLOCKSIZE.ASTC_5x5 => TextureFormat.Astc5x5,
            ASTC_BLOCKSIZE.ASTC_6x6 => TextureFormat.Astc6x6,
            _ => TextureFormat.Astc4x4,
        };
        var texture = new Texture(task.OriginalTexture.Width, task.OriginalTexture.Height, format);
        texture.SetRawData(blocks);
        return texture;
    }

    T? TryRun<T>(Func<T?> step) where T : class
    {
        try
        {
            return step();
        }
        catch (Exception problem)
        {
            this.LogError($"an image can't be compressed: {problem.Message}");
            return null;
        }
    }
}
